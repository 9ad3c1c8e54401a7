using Game.Serialization;

namespace Game.Online.Platform.Payments;

/// <summary>A transaction that is open on the platform, and whose product the store has not delivered yet.</summary>
public sealed class PurchaseInfo(long txid, string listingSymbol) : ISerializable
{
    public const long NoTransaction = -1;

    private long _txid = txid;
    private string _listingSymbol = listingSymbol;

    public PurchaseInfo() : this(NoTransaction, "")
    {
    }

    public long txid => _txid;

    public string listingSymbol => _listingSymbol;

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("txid", ref _txid);
        s.Serialize("listingSymbol", ref _listingSymbol);
    }
}

/// <summary>The stored form of the purchases that the store has delivered and the platform has not accepted yet.</summary>
public sealed class UnfulfilledTransactionList(IEnumerable<CompletedTransaction> transactions) : ISerializable
{
    public List<CompletedTransaction> unfulfilledTransactions = [.. transactions];

    public UnfulfilledTransactionList() : this([])
    {
    }

    public void Serialize(IStreamSerializer s) => s.SerializeList("unfulfilledTransactions", ref unfulfilledTransactions);
}

/// <summary>The stored form of a payment that is tied to its transaction by a nonce, as some stores require.</summary>
public sealed class PaymentTransaction : ISerializable
{
    public string qzid = "";
    public string symbol = "";
    public string receipt = "";
    public string priceInLocalCurrency = "";
    public string isoCurrencySymbol = "";
    public NonceTransactionPair? nonceTxPair;

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("qzid", ref qzid);
        s.Serialize("symbol", ref symbol);
        s.Serialize("receipt", ref receipt);
        s.Serialize("priceInLocalCurrency", ref priceInLocalCurrency);
        s.Serialize("isoCurrencySymbol", ref isoCurrencySymbol);
        s.Serialize("nonceTxPair", ref nonceTxPair);
    }
}

public sealed class NonceTransactionPair : ISerializable
{
    public string nonce = "";
    public long tx;

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("nonce", ref nonce);
        s.Serialize("tx", ref tx);
    }
}

public sealed class PaymentTransactionList : ISerializable
{
    public List<PaymentTransaction> paymentTransactions = [];

    public void Serialize(IStreamSerializer s) => s.SerializeList("paymentTransactions", ref paymentTransactions);
}
