using Game.Ui;

namespace Game.Collection;

/// <summary>Stand-in: swaps with the night market.</summary>
public sealed class TradePanel : UnfinishedPanel;
