using Game.Ui;

namespace Game.Collection;

/// <summary>Stand-in: the question before a machine is upgraded.</summary>
public sealed class GeneratorUpgradeConfirmationPopup : UnfinishedPanel;
