using Game.Online.Platform.Payments;

namespace Game.Online.Platform.Commerce;

/// <summary>
/// The player's view of each store, in the scope of its symbol. One is fetched again when the platform says so.
/// </summary>
public sealed class CommerceService(PlatformService platform, PlatformRequester requester)
    : PlatformSubscribable<GetOffersResponse, PlayerStoreView>(platform, requester, "commerce")
{
    /// <summary>Fetches the store again if buying that listing has changed it; otherwise it is done at once.</summary>
    public Promise<Unit> OnPurchase(string storeSymbol, string listingSymbol) =>
        GetData(storeSymbol)?.listings.Find(listing => listing.symbol == listingSymbol) is { queryAfterPurchase: true }
            ? Refresh(storeSymbol)
            : Promise.Done;

    public void ForceRefresh(string storeSymbol) => Refresh(storeSymbol);

    /// <summary>Buys a listing for game currency through the platform. The goods arrive as a realtime grant.</summary>
    public Promise<EmptyResponse> Purchase(string storeSymbol, string listingSymbol) =>
        Requester.Request<EmptyResponse>(
            Method.POST, DocumentUrl + Wire.Url($"/purchase?purchaseId={listingSymbol}:{storeSymbol}"));

    protected override void OnRefresh(GetOffersResponse data)
    {
        foreach (var store in data.stores)
        {
            store.Init();
            Notify(store.symbol, store);
            if (store.nextDeltaSeconds > 0)
                ScheduleRefresh(store.nextDeltaSeconds, store.symbol);
        }
    }
}
