namespace Game.Online.Platform.Payments;

/// <summary>
/// The platform's side of a purchase: it opens and closes transactions, redeems coupons and reads the catalogue.
/// It reports no failure; its callers decide.
/// </summary>
public sealed class PaymentService
{
    /// <summary>The name by which the platform knows the store of a desktop build.</summary>
    public const string ProviderId = "bogus";

    private const string CouponProvider = "coupon";

    private readonly PlatformService _platform;
    private readonly PlatformRequester _requester;
    private CouponsCountResponse? _couponsCount;

    public PaymentService(PlatformService platform, PlatformRequester requester)
    {
        (_platform, _requester) = (platform, requester);
        platform.Notification.SubscribeToHints("commerce.coupons_updated", _ => RefreshCoupons());
    }

    public event Action<int>? CouponsCountUpdated;

    /// <param name="purchaseId">The symbol of a listing.</param>
    public Promise<PurchaseResponse> BeginPurchase(string purchaseId) =>
        Post<PurchaseResponse>(ProviderId, "begin", new BeginPurchaseRequest(purchaseId));

    public Promise<EmptyResponse> CompletePurchase(CompletedTransaction transaction) =>
        Post<EmptyResponse>(ProviderId, "complete", new CompleteTransactionRequest(transaction));

    public Promise<EmptyResponse> CancelPurchase(long txid) =>
        Post<EmptyResponse>(ProviderId, "cancel", new CancelPurchaseRequest(txid));

    public Promise<EmptyResponse> FailPurchase(long txid, string reason) =>
        Post<EmptyResponse>(ProviderId, "fail", new FailPurchaseRequest(txid, reason));

    /// <summary>
    /// Opens a transaction and completes it with the player's coupons. The result names that transaction. The completion is
    /// sent until it is answered, since the coupons may have been taken although no reply came.
    /// </summary>
    public Promise<PurchaseResponse> RedeemCoupon(string purchaseId) =>
        Post<PurchaseResponse>(CouponProvider, "begin", new BeginPurchaseRequest(purchaseId)).FlatMap(begun =>
        {
            var completion = new CompleteTransactionRequest(begun.txid);
            return PaymentRetry.Persist(() => Post<EmptyResponse>(CouponProvider, "complete", completion)).Map(_ => begun);
        });

    public Promise<GetSKUsResponse> GetSKUs() => _requester.Request<GetSKUsResponse>(Method.GET, "/basic/commerce/skus");

    /// <param name="stores">Their symbols; null for all.</param>
    public Promise<GetOffersResponse> GetOffers(string[]? stores = null)
    {
        var filter = stores is null ? "" : Wire.Url($"?stores={stores}");
        return _requester.Request<GetOffersResponse>(
            Method.GET, Wire.Url($"/object/commerce/{_platform.User.id}/offers") + filter)
            .Then(reply => reply.Init());
    }

    public Promise<CouponsCountResponse> GetCouponsCount() =>
        _requester.Request<CouponsCountResponse>(Method.GET, Wire.Url($"/object/commerce/{_platform.User.id}/coupons/count"));

    /// <summary>Fetches the count and tells every listener. A failure leaves the last count in place.</summary>
    public void RefreshCoupons() => GetCouponsCount().Then(reply =>
    {
        _couponsCount = reply;
        Guard.Raise(CouponsCountUpdated, reply.count);
    });

    /// <summary>Listens to <see cref="CouponsCountUpdated"/>, and gets the count at once if it is known.</summary>
    public void SubscribeCoupons(Action<int> callback)
    {
        CouponsCountUpdated += callback;
        if (_couponsCount is { } known)
            callback(known.count);
        else
            RefreshCoupons();
    }

    private Promise<T> Post<T>(string provider, string step, object body) =>
        _requester.Request<T>(Method.POST, $"/basic/payments/{provider}/purchase/{step}", body);
}
