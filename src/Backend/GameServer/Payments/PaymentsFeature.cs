using Backend.Definitions;
using Backend.Definitions.Market;
using Backend.GameServer.Market;
using Backend.GameServer.Rules;
using Backend.Http;
using Backend.Platform;

namespace Backend.GameServer.Payments;

/// <summary>
/// Purchases that go through a transaction: begun, then completed with a receipt of the <see cref="Till"/> or with coupons.
/// Completing, granting and using up the receipt are one step, and a repeat of it grants nothing.
/// </summary>
internal sealed class PaymentsFeature : Feature
{
    public const string Context = "payments";

    private const string Store = "/basic/payments/bogus/purchase";
    private const string Coupon = "/basic/payments/coupon/purchase";

    public override void Map(PlatformRoutes routes)
    {
        routes.Get("/basic/commerce/skus", Skus);
        routes.Post($"{Store}/begin", call => Begin(call, withCoupons: false));
        routes.Post($"{Store}/complete", CompleteWithReceipt);
        routes.Post($"{Store}/cancel", Abandon);
        routes.Post($"{Store}/fail", Abandon);
        routes.Post($"{Coupon}/begin", call => Begin(call, withCoupons: true));
        routes.Post($"{Coupon}/complete", CompleteWithCoupons);
        Till.Map(routes);
    }

    public override void ErasePersonalData(Turn turn) { }

    public static IEnumerable<ListingDefinition> ListingsWithSku(Catalog catalog) =>
        catalog.All<MarketDefinition>()
            .SelectMany(market => market.Stores)
            .SelectMany(store => store.Listings)
            .Where(listing => listing.Sku is not null);

    private static object Skus(PlatformCall call)
    {
        var definitions = ListingsWithSku(call.Realm.Catalog).DistinctBy(listing => listing.Sku).Select(listing => new
        {
            name = listing.Sku,
            description = listing.Title[call.Language],
            realPrice = 0,
            productIds = new { itunes = listing.Sku, googleplay = listing.Sku, facebook = listing.Sku },
        });

        return new { skus = new { version = 1, created = "", definitions } };
    }

    private static object Begin(PlatformCall call, bool withCoupons) => call.AnswerWithPlayer(turn =>
    {
        var (stall, ware) = Stall.Find(turn, call.Request.Json<BeginRequest>().PurchaseId);
        if (withCoupons)
            RequireCoupons(stall, ware);
        else if (ware.Listing?.Sku is null)
            throw Refusal.Conflict("This is not sold at the till.");

        // Two open transactions for one listing could both be paid, and so pass its limit.
        var open = turn.Player.State<PaymentState>().Open;
        open.RemoveAll(payment => payment.Listing == ware.Symbol && payment.Owed is null);
        var txid = turn.Player.NewId();
        open.Add(new Payment(txid, ware.Symbol, ware.Listing!.Sku));
        return new { txid };
    });

    /// <summary>A transaction that the till has rung stays open: it has been paid for.</summary>
    private static void Abandon(PlatformCall call) => call.WithPlayer(turn =>
    {
        var txid = call.Request.Json<Completion>().Txid;
        turn.Player.State<PaymentState>().Open.RemoveAll(payment => payment.Id == txid && payment.Owed is null);
    });

    /// <summary>The receipt says which transaction is meant. The "txid" does not: after a restart the client has none.</summary>
    private static void CompleteWithReceipt(PlatformCall call) => call.WithPlayer(turn =>
    {
        var sale = Till.Verify(call, call.Request.Json<Completion>().Receipt) ?? throw InvalidReceipt();
        if (sale.IsGranted)
        {
            turn.AnnounceAgain(gift => gift.Context == Context && gift.ContextId == sale.Txid);
            return;
        }

        var open = turn.Player.State<PaymentState>().Open;
        if (open.Find(payment => payment.Id == sale.Txid && payment.Sku == sale.Sku) is not { Owed: { } owed } paid)
            throw InvalidReceipt();

        open.Remove(paid);
        Till.MarkGranted(call, sale);
        var operation = turn.Player.Operations.Find(each => each.Id == paid.OperationId);
        turn.SendGift(Context, paid.Id, owed.Where(reward => reward.Resource is not null), operation);
    });

    private static void CompleteWithCoupons(PlatformCall call) => call.WithPlayer(turn =>
    {
        var txid = call.Request.Json<Completion>().Txid;
        var state = turn.Player.State<PaymentState>();
        if (state.Redeemed.Contains(txid))
        {
            turn.AnnounceAgain(gift => gift.Context == Context && gift.ContextId == txid);
            return;
        }

        var payment = state.Open.Find(each => each.Id == txid) ?? throw Refusal.NotFound($"Transaction {txid} is not open.");
        var (stall, ware) = Stall.Find(turn, payment.Listing);
        stall.State.CouponsSpent += RequireCoupons(stall, ware);
        stall.CountSale(ware);
        state.Open.Remove(payment);
        state.Redeemed.Add(txid);
        turn.SendGift(Context, txid, ware.Goods, stall.Operation);
    });

    /// <returns>How many it takes.</returns>
    private static int RequireCoupons(Stall stall, Ware ware) => ware.Listing?.Coupons switch
    {
        null or 0 => throw Refusal.Conflict("This is not sold for coupons."),
        int needed when needed <= stall.Coupons => needed,
        var needed => throw new Refusal(409, "NoCouponError", $"This takes {needed} coupons, but you have {stall.Coupons}."),
    };

    private static Refusal InvalidReceipt() =>
        new(400, "InvalidReceiptError", "This receipt is not one of yours, or not for what was being bought.");

    private sealed record BeginRequest(string PurchaseId);

    private sealed record Completion(long Txid, string? Receipt = null);
}
