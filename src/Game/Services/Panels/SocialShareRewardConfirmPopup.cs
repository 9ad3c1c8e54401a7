using Game.Ui;

namespace Game.Services;

/// <summary>Stand-in: offers a reward for sharing.</summary>
public sealed class SocialShareRewardConfirmPopup : UnfinishedPanel;
