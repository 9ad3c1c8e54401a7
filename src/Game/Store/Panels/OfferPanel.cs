using Game.Ui;

namespace Game.Store;

/// <summary>Stand-in: one offer in full.</summary>
public sealed class OfferPanel : UnfinishedPanel;
