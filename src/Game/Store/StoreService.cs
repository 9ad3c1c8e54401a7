using Tickwork;

namespace Game.Store;

/// <summary>Stand-in: the shop's stores and their offers. It has none.</summary>
public sealed class StoreService
{
    public const string AutomationOffersKey = "automation_offers";
    public const string SpecialOfferKey = "special_offer";

    public event Action<StoreUpdateEvent>? OnStoreUpdate { add { } remove { } }

    public void EnsureData(Action action) => action();

    public Offer? FindAutomationOffer(string? stageSymbol, IGenerator? generator) => null;

    public Offer? FindMostRecentAutomationOffer() => null;

    public Offer? FindMostRecentSpecialOffer() => null;
}
