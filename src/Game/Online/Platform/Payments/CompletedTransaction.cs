using Game.Serialization;

namespace Game.Online.Platform.Payments;

/// <summary>A purchase as the store has delivered it, ready to be completed on the platform.</summary>
public sealed class CompletedTransaction(long txid, string receipt, string priceInLocalCurrency, string isoCurrencySymbol)
    : ISerializable
{
    private long _txid = txid;
    private string _receipt = receipt;
    private string _price = priceInLocalCurrency;
    private string _currency = isoCurrencySymbol;

    public CompletedTransaction() : this(0, "", "", "")
    {
    }

    /// <summary>The platform's transaction; 0 for a purchase that an earlier run of the game began.</summary>
    public long txid => _txid;

    /// <summary>The store's proof of payment, which only the platform reads. Never log it.</summary>
    public string receipt => _receipt;

    public string priceInLocalCurrency => _price;

    public string isoCurrencySymbol => _currency;

    public string? ListingSymbol { get; set; }

    public string? SKUSymbol { get; set; }

    public string? StoreTransactionId { get; set; }

    /// <summary>How often its completion has had to be tried again.</summary>
    public int Retries { get; set; }

    /// <summary>The stored form holds only what a completion needs.</summary>
    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("txid", ref _txid);
        s.Serialize("receipt", ref _receipt);
        s.Serialize("priceInLocalCurrency", ref _price);
        s.Serialize("isoCurrencySymbol", ref _currency);
    }
}
