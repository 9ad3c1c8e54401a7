using Game.Ui;

namespace Game.Live;

/// <summary>Stand-in: the passage between the climb and an event.</summary>
public sealed class EventTransitionPanel : UnfinishedPanel;
