using Game.Ui;

namespace Game.Social;

/// <summary>Stand-in: waits for a share to be confirmed.</summary>
public sealed class SocialShareRewardPendingPopup : UnfinishedPanel;
