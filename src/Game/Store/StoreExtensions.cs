using Game.Online.Platform.Payments;

namespace Game.Store;

/// <summary>Shorthands for the views that follow a store.</summary>
public static class StoreExtensions
{
    /// <summary>Fills a fixed row of displays. Spare displays are hidden, and spare listings are not shown.</summary>
    public static void SetListings(
        this IReadOnlyList<AbstractListingDisplay> displays, PlayerStoreView store, Action<IListingDisplay> onPurchase)
    {
        for (var index = 0; index < displays.Count; index++)
        {
            displays[index].Owner.ActiveSelf = index < store.listings.Count;
            if (index < store.listings.Count)
                displays[index].Set(store, store.listings[index], onPurchase);
        }
    }

    public static void OnStoreUpdate(this Subscriptions subscriptions, StoreService.StoreUpdateHandler listener)
    {
        var stores = ServiceManager.Find<StoreService>();
        stores?.OnStoreUpdate += listener;
        subscriptions.Add(() => stores?.OnStoreUpdate -= listener);
    }
}
