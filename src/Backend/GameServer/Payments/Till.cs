using System.Security.Cryptography;
using Backend.GameServer.Market;
using Backend.Http;
using Backend.Platform;

namespace Backend.GameServer.Payments;

/// <summary>
/// The ledger of the practice till, which takes the place of an app store's servers. A receipt is a random text that is
/// verified by looking it up, so there is no key to sign with.
/// </summary>
internal static class Till
{
    public static void Map(PlatformRoutes routes)
    {
        routes.Post("/till/ring", Ring);
        routes.Get("/till/unconfirmed", call => new { sales = SalesOf(call).Where(sale => !sale.IsConfirmed).Select(Record) });
        routes.Post("/till/confirm", Confirm);
    }

    /// <summary>The caller's own sale with this receipt; null if there is none.</summary>
    public static Sale? Verify(PlatformCall call, string? receipt) => SalesOf(call).Find(sale => sale.Receipt == receipt);

    public static void MarkGranted(PlatformCall call, Sale sale) =>
        call.Db.Execute($"UPDATE till_sales SET granted = 1 WHERE account = {call.Account} AND txid = {sale.Txid}");

    private static List<Sale> SalesOf(PlatformCall call) => call.Db.Query(
        $"SELECT txid, sku, receipt, granted, confirmed FROM till_sales WHERE account = {call.Account} ORDER BY txid",
        row => new Sale(row.GetInt64(0), row.GetString(1), row.GetString(2), row.GetBoolean(3), row.GetBoolean(4)));

    private static object Record(Sale sale) => new { sku = sale.Sku, payload = $"{sale.Txid}", receipt = sale.Receipt };

    /// <summary>A transaction is rung once: a repeat gets the same receipt.</summary>
    private static object Ring(PlatformCall call)
    {
        var (sku, payload) = call.Request.Json<RingRequest>();
        var txid = Form.ParseId("payload", payload);
        if (SalesOf(call).Find(sale => sale.Txid == txid) is { } earlier)
            return Record(earlier);

        if (PaymentsFeature.ListingsWithSku(call.Realm.Catalog).All(listing => listing.Sku != sku))
            throw Refusal.NotFound($"The till has no product {Refusal.Quote(sku)}.");

        call.WithPlayer(turn => CountSale(turn, txid, sku));
        var sale = new Sale(txid, sku, RandomNumberGenerator.GetHexString(48), IsGranted: false, IsConfirmed: false);
        call.Db.Execute(
            $"INSERT INTO till_sales (account, txid, sku, receipt) VALUES ({call.Account}, {txid}, {sku}, {sale.Receipt})");
        return Record(sale);
    }

    /// <summary>
    /// A sale counts against its listing's limit from now on. One of the wrong product is rung, and is worth nothing.
    /// </summary>
    private static void CountSale(Turn turn, long txid, string sku)
    {
        var payment = turn.Player.State<PaymentState>().Open.Find(each => each.Id == txid)
            ?? throw Refusal.NotFound($"Transaction {txid} is not open.");
        if (payment.Sku != sku)
            return;

        var (stall, ware) = Stall.Find(turn, payment.Listing);
        stall.CountSale(ware);
        payment.Owed = [.. ware.Goods];
        payment.OperationId = stall.Operation.Id;
    }

    private static void Confirm(PlatformCall call)
    {
        var txid = Form.ParseId("payload", call.Request.Json<Confirmation>().Payload);
        call.Db.Execute($"UPDATE till_sales SET confirmed = 1 WHERE account = {call.Account} AND txid = {txid}");
    }

    /// <summary>One line of the ledger. The platform grants it, and after that the client confirms it.</summary>
    internal sealed record Sale(long Txid, string Sku, string Receipt, bool IsGranted, bool IsConfirmed);

    private sealed record RingRequest(string Sku, string Payload);

    private sealed record Confirmation(string Payload);
}
