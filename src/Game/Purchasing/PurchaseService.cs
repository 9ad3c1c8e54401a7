using System.Globalization;
using Game.Analytics;
using Game.Analytics.Tallykeep;
using Game.Idle;
using Game.Online.GameServer;
using Game.Online.GameServer.Purchasing;
using Game.Online.Platform;
using Game.Online.Platform.Payments;
using Game.Rewards.Core.Loot;

namespace Game.Purchasing;

/// <summary>The game's purchase service, which adds purchases for game currency on the game server.</summary>
public sealed class PurchaseService : Online.GameServer.Purchasing.PurchaseService
{
    /// <summary>The title of the store, or else the first one that the offer has.</summary>
    public static string GetPurchaseTitle(PlayerStoreView? store, PlayerListingView? listing) =>
        store?.title is { Length: > 0 } title ? title : listing?.offer.titles.Find(text => text.Length > 0) ?? "";

    /// <summary>Tells the publisher's event service of a sale. The receipt stays out of it: it is a proof of payment.</summary>
    public static void ReportSale(CompletedTransaction sale) => Tallykeep.Instance.SendEvent(new PurchaseEvent(
        sale.isoCurrencySymbol, sale.StoreTransactionId, itemType: sale.SKUSymbol, itemSubType: null,
        itemName: sale.ListingSymbol, numPurchases: 1, itemCountPerPurchase: 1,
        cost: float.Parse(sale.priceInLocalCurrency, CultureInfo.InvariantCulture), itemDisplayName: sale.ListingSymbol));

    protected override void TrackPurchase(CompletedTransaction transaction) =>
        ServiceManager.Find<AttributionService>()?.TrackPurchase(transaction);

    protected override void PurchaseDirect(
        PlayerStoreView store, PlayerListingView listing, Action<GrantableReward[]> callback, Action<PurchaseError>? onError)
    {
        // The server pays a time skip by the generators, and a share of all earnings by the collections, that it has heard of.
        if (ServiceManager.Find<TickworkService>() is { HasContent: true, ControllerQueue: var queue })
            queue.AfterSending(Send, orElse: GiveUp);
        else
            Send();

        void GiveUp()
        {
            // Another dialog tells of lost commands.
            if (queue.IsOutOfStep)
                onError?.Invoke(new DefaultPurchaseError(PaymentDelegateIAP.CancelledError));
            else
                Tell(response: null);
        }

        // The server refuses to charge more than the price that was shown.
        void Send() => NetMsg.Post(FormattableString.Invariant($"resource/purchase_direct?price={listing.offer.price.amount}"))
            .Param("listing", listing.symbol)
            .Param("store", store.symbol)
            .OnSuccess(OnBought)
            .OnError(OnFailed)
            .Send();

        void OnBought(Response response)
        {
            // The caller holds a lock until it hears, so a reply without a grant must end the purchase too.
            if (response.payload?.GetObjectByKey("context_rewards").Member("context") is CONTEXT_PAYMENTS)
                claimManager.TryHandle(response.payload, callback);
            else
                callback([]);
        }

        void OnFailed(Response response)
        {
            ServiceManager.Resolve<PlatformService>().Commerce.ForceRefresh(store.symbol);
            Tell(response);
        }

        void Tell(Response? response)
        {
            if (onError is null)
                ErrorLogger.HandleError(response);
            else
                onError(new PurchaseDirectError(GetPurchaseTitle(store, listing), response));
        }
    }
}
