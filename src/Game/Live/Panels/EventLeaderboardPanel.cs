using Game.Ui;

namespace Game.Live;

/// <summary>Stand-in: the player's place in an event.</summary>
public sealed class EventLeaderboardPanel : UnfinishedPanel;
