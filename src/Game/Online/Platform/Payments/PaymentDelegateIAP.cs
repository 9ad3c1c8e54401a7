using System.Globalization;

namespace Game.Online.Platform.Payments;

/// <summary>
/// Runs one purchase at a time through the device's store: it opens a transaction on the platform, has the store sell, sends
/// the receipt to the platform, and only then confirms the sale. Nothing is kept on the device, because the store delivers an
/// unconfirmed sale again at the next start. It is its own service resolver.
/// </summary>
/// <param name="appStore">The store of the device.</param>
/// <param name="onAccepted">Reports a sale that the platform has accepted to the publisher.</param>
public sealed class PaymentDelegateIAP(IAppStore appStore, Action<CompletedTransaction>? onAccepted = null)
    : PaymentDelegate, IStoreListener, IServiceResolver<PaymentDelegate>
{
    public const string CancelledError = "Purchase Cancelled";

    private Purchase? _current;

    /// <summary>Raised for each sale that the platform has accepted.</summary>
    public event Action<StoreDelivery>? onPurchase;

    /// <summary>Null until <see cref="Initialize"/>.</summary>
    public static PaymentDelegateIAP? instance { get; private set; }

    /// <summary>The store, from the moment it is ready until the teardown.</summary>
    public static IAppStore? StoreController { get; private set; }

    /// <summary>The ISO currency code of the store's first product, if it has one.</summary>
    public static string? StoreCurrencyCode => StoreController?.Products is [var first, ..] ? first.IsoCurrencyCode : null;

    /// <summary>Succeeds when the store is ready, and never fails.</summary>
    public Promise<Unit> initPromise { get; } = new();

    private static PaymentService Payments => ServiceManager.Resolve<PlatformService>().Payments;

    public Promise<Unit> Initialize()
    {
        instance = this;
        return PaymentRetry.Persist(Payments.GetSKUs)
            .Then(catalogue => appStore.Initialize(this, catalogue.skus.definitions))
            .ToUnit();
    }

    public string GetLocalizedPrice(string purchaseSymbol) =>
        StoreController?.Products.FirstOrDefault(product => product.Id == purchaseSymbol)?.PriceText ?? "";

    public void startPurchase(
        string listingSymbol, string skuSymbol,
        Action<CompletedTransaction>? success, Action<ErrorCode>? fail, Action? cancelled)
    {
        StartPurchase(listingSymbol, skuSymbol).Then(transaction => success?.Invoke(transaction)).Error(error =>
        {
            fail?.Invoke(error);
            if (error.Error == CancelledError)
                cancelled?.Invoke();
        });
    }

    public Promise<CompletedTransaction> StartPurchase(string listingSymbol, string skuSymbol)
    {
        if (_current is not null)
            return Promise<CompletedTransaction>.Failed(StoreError(skuSymbol, PurchaseFailureReason.ExistingPurchasePending));

        var purchase = _current = new Purchase(listingSymbol);
        Payments.BeginPurchase(listingSymbol)
            .Then(begun =>
            {
                purchase.Txid = begun.txid;
                if (StoreController is { } store)
                    store.InitiatePurchase(skuSymbol, purchase.Payload);
                else
                    OnPurchaseFailed(skuSymbol, purchase.Payload, PurchaseFailureReason.PurchasingUnavailable);
            })
            .Error(error =>
            {
                Log.Error($"There was an exception making the begin purchase request: {error}");
                End(purchase)?.CompleteError(error);
            });

        return purchase.Result;
    }

    /// <summary>Forgets the purchase under way, whose caller then hears no more of it.</summary>
    public void ClearCallbacks() => _current = null;

    public void OnInitialized(IAppStore store)
    {
        StoreController = store;
        initPromise.CompleteSuccess(PromiseBase.Unit);
    }

    public void OnInitializeFailed(ErrorCode reason)
    {
    }

    public void OnPurchaseDelivered(StoreDelivery delivery)
    {
        // A sale from an earlier run may arrive in the middle of a new purchase, and must not finish that one.
        var purchase = _current?.Payload == delivery.Payload ? _current : null;
        var receipt = delivery.Receipt is "" ? "" : Wire.Read<StorePurchaseReceipt>(delivery.Receipt).Payload;
        var price = delivery.Product.LocalPrice.ToString(CultureInfo.InvariantCulture);
        var transaction = new CompletedTransaction(purchase?.Txid ?? 0, receipt, price, delivery.Product.IsoCurrencyCode)
        {
            ListingSymbol = purchase?.ListingSymbol ?? "",
            SKUSymbol = "",
            StoreTransactionId = delivery.TransactionId,
        };

        FulfillTransaction(transaction, delivery, purchase);
    }

    public void OnPurchaseFailed(string productId, string payload, PurchaseFailureReason reason)
    {
        if (_current is not { } purchase || purchase.Payload != payload)
            return;

        if (reason == PurchaseFailureReason.UserCancelled)
        {
            Payments.CancelPurchase(purchase.Txid);
            End(purchase)?.CompleteError(new ErrorCode(400, error: CancelledError));
        }
        else
        {
            Payments.FailPurchase(purchase.Txid, $"{productId}:{reason}");
            End(purchase)?.CompleteError(StoreError(productId, reason));
        }
    }

    public bool CanResolve() => true;

    public bool Exists() => true;

    public PaymentDelegate Resolve() => this;

    public void OnTeardown() => ForgetStore();

    internal static void ForgetStore() => (instance, StoreController) = (null, null);

    private static ErrorCode StoreError(string productId, PurchaseFailureReason reason) =>
        new((int)reason, error: $"{reason} ({productId})");

    private void FulfillTransaction(CompletedTransaction transaction, StoreDelivery delivery, Purchase? purchase)
    {
        Payments.CompletePurchase(transaction).Then(_ => OnAccepted()).Error(OnFailed);

        void OnAccepted()
        {
            Guard.Raise(() => onAccepted?.Invoke(transaction));
            Guard.Raise(onPurchase, delivery);
            appStore.ConfirmPendingPurchase(delivery);
            End(purchase)?.CompleteSuccess(transaction);
        }

        void OnFailed(ErrorCode error)
        {
            Log.Error($"There was an exception making the complete purchase request: {error}");
            if (!PaymentRetry.IsRefusal(error))
            {
                PaymentRetry.Schedule(transaction.Retries++, () => FulfillTransaction(transaction, delivery, purchase));
                return;
            }

            appStore.ConfirmPendingPurchase(delivery);
            End(purchase)?.CompleteError(error);
        }
    }

    /// <summary>Makes room for the next purchase before the caller hears of this one.</summary>
    /// <returns>The caller's promise; null if this is not the purchase under way.</returns>
    private Promise<CompletedTransaction>? End(Purchase? purchase) =>
        purchase == _current ? Once.Take(ref _current)?.Result : null;

    private sealed class Purchase(string listingSymbol)
    {
        public string ListingSymbol => listingSymbol;

        /// <summary>0 until the platform has opened the transaction.</summary>
        public long Txid { get; set; }

        public string Payload => Txid.ToString(CultureInfo.InvariantCulture);

        public Promise<CompletedTransaction> Result { get; } = new();
    }
}
