using Game.Ui;

namespace Game.Collection;

/// <summary>Stand-in: explains a machine's upgrades.</summary>
public sealed class UpgradeGeneratorInfoPopup : UnfinishedPanel;
