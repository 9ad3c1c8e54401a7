using Game.Ui;

namespace Game.IdleScreen;

/// <summary>Stand-in: announces the second round of the climb.</summary>
public sealed class OperationRerunPopup : UnfinishedPanel;
