using Game.Ui;

namespace Game.Social;

/// <summary>Stand-in: offers a reward for sharing.</summary>
public sealed class SocialShareRewardConfirmPopup : UnfinishedPanel;
