using Game.Ui;

namespace Game.Store;

/// <summary>Stand-in: the shop.</summary>
public sealed class ShopPanel : UnfinishedPanel;
