namespace Play.Tests.Chaos;

/// <summary>What the ledger counts, so that a test can tell that every feature was used.</summary>
internal enum Deed
{
    RaiseAgent,
    RaiseCostume,
    RaiseCollector,
    RaiseGenerator,
    RaiseForHardCurrency,
    EquipCostume,
    EmptyCollector,
    OpenParcel,
    Purchase,
    PurchaseOffer,
    PurchaseInEvent,
    PayAtTill,
    RedeemCoupon,
    Trade,
    TradeInEvent,
    DismissTrade,
    ClaimFloatingAd,
    ClaimDirectAd,
    AdvanceBoost,
    ReentryBoost,
    ClaimErrand,
    ClaimNotice,
    ClaimCalendarDay,
    ClaimStarterEvent,
    ClaimRecurringEvent,
}
