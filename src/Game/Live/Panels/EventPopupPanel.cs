using Game.Ui;

namespace Game.Live;

/// <summary>Stand-in: presents a live event.</summary>
public sealed class EventPopupPanel : UnfinishedPanel;
