using Game.Ui;

namespace Game.Social;

/// <summary>Stand-in: invites the player to the game's channels.</summary>
public sealed class SocialEngagementPopupPanel : UnfinishedPanel;
