using Game.Ui;

namespace Game.Shell;

/// <summary>Stand-in: the spinner of a short wait.</summary>
public sealed class LoadingSpinnerPanel : UnfinishedPanel;
