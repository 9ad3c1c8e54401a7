using Game.Ui;

namespace Game.Services;

/// <summary>Stand-in: waits for a share to be confirmed.</summary>
public sealed class SocialShareRewardPendingPopup : UnfinishedPanel;
