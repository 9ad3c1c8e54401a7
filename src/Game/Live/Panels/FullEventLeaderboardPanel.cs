using Game.Ui;

namespace Game.Live;

/// <summary>Stand-in: all places of an event.</summary>
public sealed class FullEventLeaderboardPanel : UnfinishedPanel;
