using Game.Ui;

namespace Game.Live;

/// <summary>Stand-in: the way into a live event.</summary>
public sealed class EventEnterPanel : UnfinishedPanel;
