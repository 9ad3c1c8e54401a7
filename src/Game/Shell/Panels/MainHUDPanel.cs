using Game.Ui;

namespace Game.Shell;

/// <summary>Stand-in: the head-up display.</summary>
public sealed class MainHUDPanel : UnfinishedPanel;
