using Game.Ui;

namespace Game.Store;

/// <summary>Stand-in: the purchase of patches.</summary>
public sealed class ShardPopupPanel : UnfinishedPanel;
