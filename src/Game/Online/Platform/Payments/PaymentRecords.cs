namespace Game.Online.Platform.Payments;

public sealed record BeginPurchaseRequest(string purchaseId);

public sealed record CancelPurchaseRequest(long txid);

public sealed record FailPurchaseRequest(long txid, string reason);

/// <summary>A purchase with coupons has no receipt and no price.</summary>
public sealed record CompleteTransactionRequest(
    long txid, string? receipt = null, string? priceInLocalCurrency = null, string? isoCurrencySymbol = null)
{
    public CompleteTransactionRequest(CompletedTransaction transaction)
        : this(transaction.txid, transaction.receipt, transaction.priceInLocalCurrency, transaction.isoCurrencySymbol)
    {
    }
}

public sealed record PurchaseResponse(long txid);

public sealed record CouponsCountResponse(int count);

public sealed class GetSKUsResponse
{
    public SKUDefinitions skus = new();
}

/// <summary>The catalogue of everything that is sold through the device's store.</summary>
public sealed class SKUDefinitions
{
    public long version;
    public string created = "";
    public List<SKU> definitions = [];
}

/// <summary>One product of the catalogue. The client knows it by its <see cref="name"/>.</summary>
public sealed class SKU
{
    public string name = "";
    public string description = "";
    public int realPrice;
    public SKUProductIDs productIds = new();
}

/// <summary>What each store calls a product.</summary>
public sealed record SKUProductIDs(string? itunes = null, string? googleplay = null, string? facebook = null);
