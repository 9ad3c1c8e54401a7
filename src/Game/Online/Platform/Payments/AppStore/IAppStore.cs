namespace Game.Online.Platform.Payments;

/// <summary>A store that sells consumable products, and delivers each sale again at every start until it is confirmed.</summary>
public interface IAppStore
{
    /// <summary>Empty until the listener has heard that the store is ready.</summary>
    IReadOnlyList<StoreProduct> Products { get; }

    void Initialize(IStoreListener listener, IEnumerable<SKU> catalogue);

    /// <summary>Asks the player to buy. The listener hears of a delivery or a failure with the same payload.</summary>
    void InitiatePurchase(string productId, string payload);

    /// <summary>The sale has been dealt with, and need not be delivered again.</summary>
    void ConfirmPendingPurchase(StoreDelivery delivery);
}

/// <summary>Hears what an <see cref="IAppStore"/> has to report, on the main thread.</summary>
public interface IStoreListener
{
    void OnInitializeFailed(ErrorCode reason);

    /// <summary>The sale stays unconfirmed until <see cref="IAppStore.ConfirmPendingPurchase"/>.</summary>
    void OnPurchaseDelivered(StoreDelivery delivery);

    void OnPurchaseFailed(string productId, string payload, PurchaseFailureReason reason);

    void OnInitialized(IAppStore store);
}

/// <summary>A product with its price in this store.</summary>
public sealed record StoreProduct(string Id, string Description, decimal LocalPrice, string PriceText, string IsoCurrencyCode);

/// <summary>One sale of a product.</summary>
/// <param name="Payload">What the purchase was started with.</param>
/// <param name="Receipt">The JSON of a <see cref="StorePurchaseReceipt"/>; empty if the store gave none.</param>
public sealed record StoreDelivery(StoreProduct Product, string Payload, string TransactionId, string Receipt);

/// <summary>The envelope around a store's own receipt, which is its <paramref name="Payload"/>.</summary>
public sealed record StorePurchaseReceipt(string Store, string TransactionID, string Payload);

/// <summary>Why a store did not sell. The numbers become error codes.</summary>
public enum PurchaseFailureReason
{
    PurchasingUnavailable = 0,
    ExistingPurchasePending = 1,
    ProductUnavailable = 2,
    SignatureInvalid = 3,
    UserCancelled = 4,
    PaymentDeclined = 5,
    DuplicateTransaction = 6,
    Unknown = 7,
}
