namespace Game.Online.Platform.Payments;

/// <summary>The link between the platform's transactions and the store of the device.</summary>
public interface PaymentDelegate
{
    /// <summary>Hands the platform's catalogue to the store. It succeeds before the store is ready.</summary>
    Promise<Unit> Initialize();

    /// <summary>The store's price tag for a product; empty if the store does not know it.</summary>
    string GetLocalizedPrice(string purchaseSymbol);

    /// <summary>
    /// Buys a product for a listing. A cancellation calls <paramref name="fail"/> first, then its own callback.
    /// </summary>
    void startPurchase(
        string listingSymbol, string skuSymbol, Action<CompletedTransaction>? success, Action<ErrorCode>? fail,
            Action? cancelled);

    /// <summary>Buys a product for a listing. A cancellation is a failure.</summary>
    Promise<CompletedTransaction> StartPurchase(string listingSymbol, string skuSymbol);
}
