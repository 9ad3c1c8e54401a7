using Game.Ui;

namespace Game.IdleScreen;

/// <summary>Stand-in: announces a new building.</summary>
public sealed class OperationIntroPanel : UnfinishedPanel;
