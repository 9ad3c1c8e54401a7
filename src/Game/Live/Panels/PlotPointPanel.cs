using Game.Ui;

namespace Game.Live;

/// <summary>Stand-in: a scene of the story.</summary>
public sealed class PlotPointPanel : UnfinishedPanel;
