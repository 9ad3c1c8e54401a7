using Game.Online.Platform;
using Game.Online.Platform.Payments;
using Game.Rewards.Core.Loot;

namespace Game.Online.GameServer.Purchasing;

/// <summary>Turns "buy this listing" into rewards.</summary>
public interface IPurchaseService
{
    /// <summary>One of the callbacks is called, once. The rewards can be shown, and the store is up to date by then.</summary>
    void Purchase(
        PlayerStoreView store, PlayerListingView listing, Action<GrantableReward[]> callback, Action<PurchaseError>? onError);
}

/// <summary>
/// Sends a purchase the way that its price demands: coupons and products of the device's store through the platform, whose
/// grant then arrives over the realtime channel; game currency through <see cref="PurchaseDirect"/>.
/// </summary>
public abstract class PurchaseService : IPurchaseService
{
    public const string CONTEXT_PAYMENTS = "payments";

    protected GrantableClaimManager claimManager { get; } = new(CONTEXT_PAYMENTS);

    private static PlatformService Platform => ServiceManager.Resolve<PlatformService>();

    /// <exception cref="ArgumentException">The price is of no known type.</exception>
    public virtual void Purchase(
        PlayerStoreView store, PlayerListingView listing, Action<GrantableReward[]> callback, Action<PurchaseError>? onError)
    {
        if (listing.offer.coupons > 0)
            PurchaseCoupon(listing, HandlePurchase, onError);
        else if (listing.offer.price.type == Price.Sku)
            PurchaseIAP(listing, HandlePurchase, onError);
        else if (listing.offer.price.type == Price.InGameCurrency)
            PurchaseDirect(store, listing, HandlePurchase, onError);
        else
            throw new ArgumentException("Unknown price type: " + listing.offer.price.type);

        void HandlePurchase(GrantableReward[] rewards) => OnPurchaseSuccess(store.symbol, listing.symbol, callback, rewards);
    }

    protected abstract void PurchaseDirect(
        PlayerStoreView store, PlayerListingView listing, Action<GrantableReward[]> callback, Action<PurchaseError>? onError);

    /// <summary>Called when a product of the device's store has brought its rewards.</summary>
    protected virtual void TrackPurchase(CompletedTransaction transaction)
    {
    }

    /// <summary>The goods are paid for, so they are handed over even if the store could not be fetched again.</summary>
    private static void OnPurchaseSuccess(
        string storeSymbol, string listingSymbol, Action<GrantableReward[]> callback, GrantableReward[] rewards) =>
        Platform.Commerce.OnPurchase(storeSymbol, listingSymbol).OnCompleted(() => callback(rewards));

    private void PurchaseCoupon(PlayerListingView listing, Action<GrantableReward[]> callback, Action<PurchaseError>? onError) =>
        Platform.Payments.RedeemCoupon(listing.symbol)
            .Then(redeemed => claimManager.OnTransactionComplete(redeemed.txid, callback))
            .Error(error => onError?.Invoke(new PurchaseIAPError(error)));

    private void PurchaseIAP(PlayerListingView listing, Action<GrantableReward[]> callback, Action<PurchaseError>? onError)
    {
        Platform.PaymentDelegate!.startPurchase(
            listing.symbol, listing.offer.price.symbol, paid => OnIAPTransactionComplete(paid, callback), OnFailed, OnCancelled);

        void OnFailed(ErrorCode error)
        {
            GameEventManager.Raise(new IapPurchaseFailedEvent(error, listing));

            // A cancellation arrives both ways, and the caller should hear of it once.
            if (error.Error != PaymentDelegateIAP.CancelledError)
                onError?.Invoke(new PurchaseIAPError(error));
        }

        void OnCancelled()
        {
            onError?.Invoke(new DefaultPurchaseError(PaymentDelegateIAP.CancelledError));
            GameEventManager.Raise(new IapPurchaseCanceledEvent(listing));
        }
    }

    private void OnIAPTransactionComplete(CompletedTransaction transaction, Action<GrantableReward[]> callback) =>
        claimManager.OnTransactionComplete(transaction.txid, rewards =>
        {
            TrackPurchase(transaction);
            GameEventManager.Raise(new IapPurchaseSuccessfulEvent(transaction, rewards));
            callback(rewards);
        });
}
