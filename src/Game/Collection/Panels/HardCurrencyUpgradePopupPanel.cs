using Game.Ui;

namespace Game.Collection;

/// <summary>Stand-in: offers to make up missing brass with sunstone.</summary>
public sealed class HardCurrencyUpgradePopupPanel : UnfinishedPanel;
