using Game.Online.Platform.Payments;

namespace Game.Store;

/// <summary>
/// The section of loot boxes. It makes a card for each listing, and keeps it for as long as the listing stays.
/// </summary>
public sealed class LootBoxStoreDisplay : AbstractStoreDisplay
{
    [Authored(Required = true)] public AbstractListingDisplay purchasableLootBoxPrefab = null!;
    [Authored(Required = true)] public AbstractListingDisplay timerLootBoxPrefab = null!;

    /// <summary>Holds the cards. What is authored in it only stands in for them.</summary>
    [Authored(Required = true)] public Transform shelf = null!;

    private List<AbstractListingDisplay>? _listings;

    protected override IEnumerable<AbstractListingDisplay> Displays => _listings ?? [];

    public override void Set(PlayerStoreView store, Action<IListingDisplay> onPurchase)
    {
        if (_listings is null)
            shelf.ClearChildren();

        ShowTitleOf(store);
        var spare = _listings ?? [];
        _listings = [];
        foreach (var listing in store.listings)
        {
            var display = spare.Find(card => card.Listing?.symbol == listing.symbol)
                ?? (listing.cooldown > 0 ? timerLootBoxPrefab : purchasableLootBoxPrefab).Instantiate(shelf.Owner);
            spare.Remove(display);
            display.Owner.SiblingIndex = _listings.Count;
            display.Set(store, listing, onPurchase);
            _listings.Add(display);
        }

        foreach (var gone in spare)
        {
            gone.Cleanup();
            gone.Owner.Destroy();
        }
    }
}
