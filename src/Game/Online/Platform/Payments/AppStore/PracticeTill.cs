using System.Text;

namespace Game.Online.Platform.Payments;

/// <summary>
/// The store of the desktop build, which charges nothing. Its ledger of sales lies in the backend, so a sale that was rung
/// outlasts a crash, and the platform can verify a receipt by looking it up.
/// </summary>
/// <param name="ask">Shows the player a product, and calls back with whether to ring it up.</param>
public sealed class PracticeTill(Action<StoreProduct, Action<bool>> ask) : IAppStore
{
    /// <summary>The configuration key that makes every payment fail, to try that path.</summary>
    public const string DeclinesKey = "till_declines";

    /// <summary>ISO 4217's code for a transaction without a currency.</summary>
    private const string NoCurrency = "XXX";

    private IStoreListener _listener = null!;

    public IReadOnlyList<StoreProduct> Products { get; private set; } = [];

    private static PlatformRequester Requester => ServiceManager.Resolve<PlatformService>().Requester;

    public void Initialize(IStoreListener listener, IEnumerable<SKU> catalogue)
    {
        _listener = listener;
        Products = [.. catalogue.Select(sku => PriceUp(sku.name, sku.description))];
        listener.OnInitialized(this);

        PaymentRetry.Persist(() => Requester.Request<Ledger>(Method.GET, "/till/unconfirmed"))
            .Then(ledger => ledger.sales.ForEach(Deliver))
            .Error(listener.OnInitializeFailed);
    }

    public void InitiatePurchase(string productId, string payload)
    {
        if (Find(productId) is not { } product)
        {
            Fail(PurchaseFailureReason.ProductUnavailable);
            return;
        }

        ask(product, isWanted =>
        {
            if (!isWanted)
                Fail(PurchaseFailureReason.UserCancelled);
            else if (ConfigDatabase.GetBool(DeclinesKey))
                Fail(PurchaseFailureReason.PaymentDeclined);
            else
                Ring(productId, payload).Then(Deliver).Error(_ => Fail(PurchaseFailureReason.ProductUnavailable));
        });

        void Fail(PurchaseFailureReason reason) => _listener.OnPurchaseFailed(productId, payload, reason);
    }

    // A confirmation that is lost does no harm: the sale comes again at the next start, and is not granted twice.
    public void ConfirmPendingPurchase(StoreDelivery delivery) =>
        Requester.Request<EmptyResponse>(Method.POST, "/till/confirm", new { payload = delivery.Payload });

    /// <summary>The ledger has one sale for each payload, so a request whose reply was lost can be repeated.</summary>
    private static Promise<Sale> Ring(string sku, string payload) =>
        PaymentRetry.Persist(() => Requester.Request<Sale>(Method.POST, "/till/ring", new { sku, payload }));

    private static StoreProduct PriceUp(string id, string description) =>
        new(id, description, LocalPrice: 0, LanguageManager.Get("TillPrice"), NoCurrency);

    private StoreProduct? Find(string productId) => Products.FirstOrDefault(product => product.Id == productId);

    private void Deliver(Sale sale)
    {
        var transactionId = "till." + sale.payload;
        var receipt = Wire.Write(new StorePurchaseReceipt(nameof(PracticeTill), transactionId, sale.receipt));
        var product = Find(sale.sku) ?? PriceUp(sale.sku, "");
        _listener.OnPurchaseDelivered(new StoreDelivery(product, sale.payload, transactionId, Encoding.UTF8.GetString(receipt)));
    }

    private sealed record Sale(string sku, string payload, string receipt);

    private sealed record Ledger(List<Sale> sales);
}
