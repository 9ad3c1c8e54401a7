/*
 * Tests that payments are credited once, to the right player and for the right listing. A purchase
 * runs in three steps: Begin opens a transaction, Ring gets a receipt for it from the till, and
 * Complete hands the receipt in. Balances are read with Held, which logs in first. The coupon has
 * a begin and a complete of its own and needs no receipt.
 */
namespace Backend.Tests;

public sealed class TillTests : MarketTest
{
    private static readonly HeadStart Late = new("bakehouse_again");

    [Fact]
    public async Task A_receipt_pays_its_owner_once_whichever_transaction_it_is_sent_with()
    {
        var (client, thief) = (await NewPlayer(Late), await NewPlayer());
        var txid = await Begin(client, "handful");
        var receipt = await Ring(client, txid, "till.handful");
        // Ringing again for the same transaction must give the same receipt, not a second one that
        // could be handed in too.
        Assert.Equal(receipt, await Ring(client, txid, "till.handful"));

        // Another player's receipt and an invented one are refused with the same error.
        await Complete(thief, txid, receipt).Refused(400, "InvalidReceiptError");
        await Complete(client, txid, "invented").Refused(400, "InvalidReceiptError");
        await Restart();
        // The receipt alone decides: it is accepted with transaction 0, which Begin did not give
        // out here, and again with one begun for another listing.
        await Complete(client, 0, receipt).Ok();
        await Complete(client, await Begin(client, "jar"), receipt).Ok();

        // Both completions were answered with success, yet the sunstones of only one handful may
        // arrive.
        Assert.Equal((5, 0), (await Held(client, Sunstone), await Held(thief, Sunstone)));
    }

    [Fact]
    public async Task A_cheap_product_does_not_pay_for_a_dear_listing()
    {
        var client = await NewPlayer(Late);
        var txid = await Begin(client, "jar");

        // The transaction is for the jar but the receipt is for the handful, so the two do not
        // match.
        await Complete(client, txid, await Ring(client, txid, "till.handful")).Refused(400, "InvalidReceiptError");

        Assert.Equal(0, await Held(client, Sunstone));
    }

    [Fact]
    public async Task Two_open_transactions_cannot_pass_the_limit()
    {
        var client = await NewPlayer(Late);
        // Both are begun before either is paid, so a check of the limit at the beginning alone
        // would let both through.
        var (first, second) = (await Begin(client, "handful"), await Begin(client, "handful"));

        await Ring(client, second, "till.handful");

        // Nothing has been completed yet, so it is the ringing of the second that uses up the
        // limit: the till refuses the first, and no new purchase can begin.
        await client.Platform("POST", "/till/ring", $$"""{"sku":"till.handful","payload":"{{first}}"}""").Refused(404);
        await client.Platform("POST", "/basic/payments/bogus/purchase/begin", PurchaseOf("handful")).Refused(409);
    }

    [Fact]
    public async Task The_coupon_works_once_and_only_for_its_listing()
    {
        const string Coupon = "/basic/payments/coupon/purchase";
        var client = await NewPlayer(Late);
        await client.Platform("POST", $"{Coupon}/begin", PurchaseOf("jar")).Refused(409);
        var begun = await client.Platform("POST", $"{Coupon}/begin", PurchaseOf("on_the_house")).Ok();

        // The answer to begin is sent back unchanged as the body of complete.
        await client.Platform("POST", $"{Coupon}/complete", begun.Text).Ok();
        var brass = await Held(client, Brass);
        // Repeating the completion succeeds but must add nothing. The balance was read in between
        // for comparison, and must be above 0 to show that the first one paid.
        await client.Platform("POST", $"{Coupon}/complete", begun.Text).Ok();

        Assert.True(brass > 0 && brass == await Held(client, Brass));
        // Once used, the coupon is answered with 404, unlike the 409 for a listing that it does
        // not cover.
        await client.Platform("POST", $"{Coupon}/begin", PurchaseOf("on_the_house")).Refused(404);
        Assert.Equal(0, (await client.Platform("GET", $"/object/commerce/{client.Id}/coupons/count").Ok()).Json.Int("count"));
    }

    private static string PurchaseOf(string listing) => $$"""{"purchaseId":"{{Listing(listing)}}"}""";

    private static async Task<long> Begin(Client client, string listing) =>
        (await client.Platform("POST", "/basic/payments/bogus/purchase/begin", PurchaseOf(listing)).Ok()).Json.Long("txid");

    private static async Task<string> Ring(Client client, long txid, string sku) =>
        (await client.Platform("POST", "/till/ring", $$"""{"sku":"{{sku}}","payload":"{{txid}}"}""").Ok()).Json.Text("receipt");

    /// <summary>
    /// The transaction goes as a number here, while Ring sends it as a string.
    /// </summary>
    private static Task<Reply> Complete(Client client, long txid, string receipt) =>
        client.Platform("POST", "/basic/payments/bogus/purchase/complete", $$"""{"txid":{{txid}},"receipt":"{{receipt}}"}""");
}
