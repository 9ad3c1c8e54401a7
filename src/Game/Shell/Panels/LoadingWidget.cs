using Game.Ui;

namespace Game.Shell;

/// <summary>Stand-in: the ring of a long wait.</summary>
public sealed class LoadingWidget : UnfinishedPanel;
