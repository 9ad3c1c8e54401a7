using Game.Online.Platform;
using Game.Online.Platform.Payments;
using Game.Serialization;
using Tickwork;

namespace Game.Store;

// Finds the offers that are shown outside the shop, and remembers which special offers the player has seen.
public sealed partial class StoreService
{
    public const string StoredStateKey = "StoreServiceSavedState";
    public const int SpecialOfferStaleSeconds = 1800;

    private HashSet<string> _specialOffersSeen = [];
    private DateTime _specialOfferStaleAt;

    /// <summary>The special offers have been fetched, and the player has not seen one of them.</summary>
    public event Action? OnNewSpecialOffersFound;

    public event Action? OnSeen;

    /// <summary>Notes that the player has seen exactly the present special offers.</summary>
    public void MarkSeen()
    {
        // Events have none, and those at home stay as they are.
        if (!_host.IsInEvent)
        {
            _specialOffersSeen = [.. GetStore(SpecialOffersStore)?.listings.Select(listing => listing.symbol) ?? []];
            StoredJson.Save(StoredStateKey, new SavedState { offersSeen = [.. _specialOffersSeen] });
        }

        Guard.Raise(OnSeen);
    }

    public void RefreshOffersIfStale()
    {
        if (GetStore(SpecialOffersStore) is { } store && _specialOfferStaleAt < Time.UtcNow)
            ServiceManager.Resolve<PlatformService>().Commerce.ForceRefresh(store.symbol);
    }

    public Offer? FindMostRecentSpecialOffer() =>
        GetStore(SpecialOffersStore) is { } store && store.listings.Find(listing => listing.active) is { } first
            ? new Offer(store, first, generator: null)
            : null;

    /// <summary>
    /// The offer that goes with a generator, once that is bought. The first call that finds it starts its clock.
    /// </summary>
    public Offer? FindAutomationOffer(string? stageSymbol, IGenerator? generator)
    {
        if (GetStore(AutomationOffersStore) is not { } store || generator is not { generatorSavedData.isPurchased: true })
            return null;

        var listing = store.listings.Find(
            each => each.active && each.IsGeneratorAutomationOffer(stageSymbol, generator.generatorData.id));
        return listing is not null && Offer.TimeRemaining(listing) > 0 ? new Offer(store, listing, generator) : null;
    }

    /// <summary>The automation offer of the last generator in the stage that has one.</summary>
    public Offer? FindMostRecentAutomationOffer() => _host.CurrentStage is { } stage
        ? Enumerable.Reverse(stage.generators)
            .Select(generator => FindAutomationOffer(stage.stageData.id, generator))
            .FirstOrDefault(offer => offer is not null)
        : null;

    private void LoadState() => _specialOffersSeen = [.. StoredJson.Load<SavedState>(StoredStateKey).offersSeen ?? []];

    private void CheckForNewSpecialOffers(PlayerStoreView store)
    {
        _specialOfferStaleAt = Time.UtcNow.AddSeconds(SpecialOfferStaleSeconds);
        if (store.listings.Exists(listing => !_specialOffersSeen.Contains(listing.symbol)))
            Guard.Raise(OnNewSpecialOffersFound);
    }

    private sealed class SavedState : ISerializable
    {
        public string[]? offersSeen;

        public void Serialize(IStreamSerializer s) => s.SerializeArray("offersSeen", ref offersSeen);
    }
}
