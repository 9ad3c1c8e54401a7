using Game.Ui;

namespace Game.Store;

/// <summary>Stand-in: tells that an event ended before its purchase went through.</summary>
public sealed class EventPurchaseCancelledPopupPanel : UnfinishedPanel;
