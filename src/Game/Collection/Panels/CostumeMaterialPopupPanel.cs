using Game.Ui;

namespace Game.Collection;

/// <summary>Stand-in: one trimming, and where to find it.</summary>
public sealed class CostumeMaterialPopupPanel : UnfinishedPanel;
