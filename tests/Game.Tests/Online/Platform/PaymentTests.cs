/*
 * Checks that a sale is neither lost nor paid out twice when ringing it at the till, completing it
 * at the platform or confirming it at the till breaks. Start signs in and builds the store around
 * a till whose question is caught in a field; Ask begins a purchase and waits for that question,
 * and answering it lets the sale go on. Tests plan failures for one step, then compare the
 * sunstones with the till's unconfirmed sales. Teardown followed by a new sign-in plays the
 * restart of the game.
 */
using System.Text;
using Backend;
using Engine;
using Game.Framework;
using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Online.Platform.Payments;
using Game.Store;

namespace Game.Tests.Online.Platform;

/// <summary>Buys five sunstones at the practice till, while the way to the platform fails.</summary>
public sealed class PaymentTests : GatewayGame
{
    private const string Listing = "listing.night_market.handful", Sku = "till.handful", Sunstone = "currency.hard_currency";
    private const string Complete = "/basic/payments/bogus/purchase/complete";

    private PaymentDelegateIAP _store = null!;
    /// <summary>
    /// Set when the till asks and left set after the answer. A test that asks twice must clear it,
    /// or Ask would return before the second question.
    /// </summary>
    private Action<bool>? _answer;

    public PaymentTests()
    {
        // Has to come before the sign-in in Start, which brings in the new player.
        BeginNewPlayers(new HeadStart("bakehouse_again"));
        Start();
    }

    /// <summary>As the platform's inventory tells them.</summary>
    private long Sunstones
    {
        get
        {
            long? amount = null;
            // The subscription must exist before the refresh, since its handler is what catches
            // the amount. If no view came, reading the value throws instead of passing for 0.
            var subscription = Platform.Inventory.Subscribe(Sunstone, view => amount = view.currencies[Sunstone]);
            Await(Platform.Inventory.Refresh());
            subscription.Unsubscribe();
            return amount!.Value;
        }
    }

    /// <summary>
    /// Sales that were rung but not yet confirmed; 0 once a purchase has gone all the way.
    /// </summary>
    private int UnconfirmedSales => Await(Platform.Requester.Request<Ledger>(Method.GET, "/till/unconfirmed")).sales.Count;

    [Theory]
    [InlineData(Complete, 503, "")]
    [InlineData(Complete, 401, "")]
    [InlineData(Complete, Gateway.Broken, "{\"cut\":\"short\"}")]
    [InlineData("/till/ring", Gateway.Broken, "")]
    public void A_step_that_fails_is_repeated_until_the_goods_have_come(string path, int status, string body)
    {
        Gateway.Plan(path, status, body, times: 3);
        var purchase = Ask();
        var began = Time.UtcNow;

        _answer!(true);
        Host.RunUntil(() => purchase.IsCompleted, step: 0.1);

        Assert.Null(purchase.Failure);
        // Three failures cost waits of 1, 2 and 5 seconds, 8 in all; the rest up to 11 is room for
        // the requests themselves.
        Assert.InRange((Time.UtcNow - began).TotalSeconds, 1 + 2 + 5, 11);
        // The purchase is complete before the till has its confirmation, so a few more frames are
        // needed.
        Host.RunFrames(3);
        Assert.Equal((5, 0), (Sunstones, UnconfirmedSales));
        TakeErrors();
    }

    /// <summary>
    /// Without a ring there is no sale to finish, so nothing is given. A sale that was rung but not
    /// completed is paid at the next start, and one that lacks only its confirmation must not be
    /// paid again: 5, not 10.
    /// </summary>
    [Theory]
    [InlineData("/till/ring", 0)]
    [InlineData(Complete, 5)]
    [InlineData("/till/confirm", 5)]
    public void The_next_start_finishes_what_was_rung_and_nothing_else(string neverArrives, int sunstones)
    {
        Gateway.Plan(neverArrives, 503, times: 9);
        Ask();
        _answer!(true);
        // The game is torn down only once the step has been tried and has failed to get through.
        Host.RunUntil(() => Gateway.Calls(neverArrives).Count > 0);

        ServiceManager.OnTeardown();
        // Unused failures would otherwise meet the new start.
        Gateway.DropPlans();
        Start();

        Assert.Equal((sunstones, 0), (Sunstones, UnconfirmedSales));
        TakeErrors();
    }

    [Fact]
    public void A_completion_that_meets_silence_is_given_up_and_sent_again()
    {
        var (purchase, patience) = (Ask(), Platform.Requester.Timeout);
        Gateway.Plan(Complete, Gateway.Silence);

        // The short patience is meant for the first completion alone. It is set before the answer
        // and put back once that request has left, so the repeat has the usual time.
        Platform.Requester.Timeout = TimeSpan.FromSeconds(1);
        _answer!(true);
        Host.RunUntil(() => Gateway.Calls(Complete).Count > 0);
        Platform.Requester.Timeout = patience;
        Assert.False(purchase.IsCompleted);
        Await(purchase);

        Host.RunFrames(3);
        Assert.Equal((2, 5, 0), (Gateway.Calls(Complete).Count, Sunstones, UnconfirmedSales));
    }

    [Fact]
    public void An_old_sale_that_is_delivered_during_a_new_one_does_not_finish_it()
    {
        const string Jar = "listing.night_market.jar";
        Gateway.Plan(Complete, 503, times: 9);
        Ask();
        // Takes the answer out of the field, so that the next Ask waits for the till's new
        // question.
        Once.Take(ref _answer)!(true);
        Host.RunUntil(() => Gateway.Calls(Complete).Count > 0);
        ServiceManager.OnTeardown();
        Gateway.DropPlans();
        // Delays the finding of the old sale until the new purchase is under way, which the check
        // for 0 sunstones confirms.
        Gateway.Plan("/till/unconfirmed", 503, times: 2);
        Start();

        var purchase = Ask(Jar, "till.jar");
        Assert.Equal(0, Sunstones);
        // The new purchase has not been answered yet, so this confirmation can only belong to the
        // old sale.
        Host.RunUntil(() => Gateway.Calls("/till/confirm").Count > 0);
        Host.RunFrames(3);
        Assert.Equal((5, false), (Sunstones, purchase.IsCompleted));

        _answer!(true);
        Assert.Equal(Jar, Await(purchase).ListingSymbol);
        Host.RunFrames(3);
        // Five from the old sale and fifteen from the jar, each paid once.
        Assert.Equal((5 + 15, 0), (Sunstones, UnconfirmedSales));
        TakeErrors();
    }

    [Fact]
    public void A_second_purchase_fails_and_leaves_the_first_alone()
    {
        var first = Ask();

        // The failure is read without running a frame, so the second purchase must be refused at
        // once.
        Assert.Contains("ExistingPurchasePending", _store.StartPurchase(Listing, Sku).Failure!.Error);
        _answer!(true);

        Await(first);
    }

    [Fact]
    public void The_ledger_on_the_device_completes_after_a_restart_and_drops_what_is_refused()
    {
        var (manager, heard) = (new TransactionManager(), new List<string>());
        var txid = Await(manager.BeginPurchase(Listing)).txid;
        // Rings the sale directly, past the store, to get a genuine receipt for the ledger.
        var sale = Await(Platform.Requester.Request<Sale>(Method.POST, "/till/ring", new { sku = Sku, payload = $"{txid}" }));
        Gateway.Plan(Complete, 503);
        manager.AddToPendingPurchases(txid, Listing, Sku);
        // Both entries carry the same transaction, but only the second has a receipt that the till
        // gave out.
        manager.AddToPendingFulfillment(new CompletedTransaction(txid, "invented", "0", "XXX"));
        manager.AddToPendingFulfillment(new CompletedTransaction(txid, sale.receipt, "0", "XXX"));
        Host.RunUntil(() => Gateway.Calls(Complete).Count > 0);

        ServiceManager.OnTeardown();
        SignInAndSettle();
        manager = new TransactionManager();
        // The handlers are attached before Initialize, which takes up the entries left on the
        // device.
        manager.OnFulfillmentFailed += (_, _) => heard.Add("refused");
        manager.OnFulfillmentComplete += _ => heard.Add("complete");
        manager.Initialize();
        Host.RunUntil(() => heard.Count == 2);

        // The pending purchase survives the restart and is handed out once; the second call finds
        // none.
        Assert.Equal([txid, PurchaseInfo.NoTransaction], [Pop(), Pop()]);
        Assert.Equal(["refused", "complete"], heard);
        Assert.Equal(5, Sunstones);
        TakeErrors();

        long Pop() => manager.PopFromPendingPurchases(Sku).txid;
    }

    [Theory]
    [InlineData("""{"PRODUCT":null}""")]
    [InlineData("""{"PRODUCT":7}""")]
    [InlineData("[]")]
    public void A_damaged_ledger_on_the_device_is_passed_over(string json)
    {
        // Encoded as the ledger expects, so that the damage lies in the JSON alone: a null entry,
        // a number for an entry, and a list for the whole. The test passes if Initialize does not
        // throw.
        Runtime.Preferences.SetString("pending_purchases", Convert.ToBase64String(Encoding.UTF8.GetBytes(json)));

        new TransactionManager().Initialize();
        TakeErrors();
    }

    [Fact]
    public void The_till_opens_although_its_catalogue_was_lost_on_the_way()
    {
        // The constructor has already opened a till, so that one is closed first and the failures
        // are planned before the next start.
        ServiceManager.OnTeardown();
        Gateway.Plan("/basic/commerce/skus", Gateway.Broken, times: 3);
        Start();

        Host.RunUntil(() => PaymentDelegateIAP.StoreController is not null);
        TakeErrors();
    }

    [Fact]
    public void A_claim_of_a_social_reward_that_names_no_transaction_fails_instead_of_waiting()
    {
        Provide(new GrantableClaimDispatcher());
        // No transaction can be read from this context id, so a claim that waited for one would
        // never end.
        Gateway.Plan("/object/social_rewards", 200, """{"views":[],"context_id":"nonsense"}""");

        var claim = new SocialRewardService().CollectRewards("follow");

        Assert.Equal("UnreadableReplyError", Assert.Throws<ErrorCode>(() => Await(claim)).Error);
        Assert.Equal("""{"social_rewards":["follow"]}""", Gateway.Calls("/object/social_rewards").Single().Body);
    }

    private void Start()
    {
        SignInAndSettle();
        _store = new PaymentDelegateIAP(new PracticeTill((_, answer) => _answer = answer));
        Await(_store.Initialize());
        // Tests of a restart read the balance right after Start, so sales left over from before
        // have to be finished within this half second.
        Host.Run(seconds: 0.5);
    }

    /// <summary>Starts a purchase, and waits until the till asks whether to ring it.</summary>
    private Promise<CompletedTransaction> Ask(string listing = Listing, string sku = Sku)
    {
        var purchase = _store.StartPurchase(listing, sku);
        Host.RunUntil(() => _answer is not null);
        return purchase;
    }

    private sealed record Sale(string sku, string payload, string receipt);

    private sealed record Ledger(List<Sale> sales);
}
