using Backend;
using Engine;
using Game.Framework;
using Game.Online.Platform;
using Game.Online.Platform.Payments;

namespace Game.Tests.Online.Platform;

/// <summary>Buys five sunstones at the practice till, while the way to the platform fails.</summary>
public sealed class PaymentTests : GatewayGame
{
    private const string Listing = "listing.night_market.handful", Sku = "till.handful";
    private const string Complete = "/basic/payments/bogus/purchase/complete";

    private PaymentDelegateIAP _store = null!;
    private Action<bool>? _answer;

    public PaymentTests()
    {
        BeginNewPlayers(new HeadStart("bakehouse_again"));
        Start();
    }

    private int Sunstones => Await(Get<Stock>($"/object/inventory/{Platform.User.id}")).currencies
        .Single(currency => currency.id == "currency.hard_currency").amount;

    private int UnconfirmedSales => Await(Get<Ledger>("/till/unconfirmed")).sales.Count;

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
        Assert.InRange((Time.UtcNow - began).TotalSeconds, 1 + 2 + 5, 11);
        Host.RunFrames(3);
        Assert.Equal((5, 0), (Sunstones, UnconfirmedSales));
        TakeErrors();
    }

    [Theory]
    [InlineData("/till/ring", 0)]
    [InlineData(Complete, 5)]
    [InlineData("/till/confirm", 5)]
    public void The_next_start_finishes_what_was_rung_and_nothing_else(string neverArrives, int sunstones)
    {
        Gateway.Plan(neverArrives, 503, times: 9);
        Ask();
        _answer!(true);
        Host.RunUntil(() => Gateway.Calls(neverArrives).Count > 0);

        ServiceManager.OnTeardown();
        Gateway.DropPlans();
        Start();

        Assert.Equal((sunstones, 0), (Sunstones, UnconfirmedSales));
        TakeErrors();
    }

    [Fact]
    public void A_second_purchase_fails_and_leaves_the_first_alone()
    {
        var first = Ask();

        Assert.Contains("ExistingPurchasePending", _store.StartPurchase(Listing, Sku).Failure!.Error);
        _answer!(true);

        Await(first);
    }

    [Fact]
    public void The_ledger_on_the_device_completes_after_a_restart_and_drops_what_is_refused()
    {
        var (manager, heard) = (new TransactionManager(), new List<string>());
        var txid = Await(manager.BeginPurchase(Listing)).txid;
        var sale = Await(Platform.Requester.Request<Sale>(Method.POST, "/till/ring", new { sku = Sku, payload = $"{txid}" }));
        Gateway.Plan(Complete, 503);
        manager.AddToPendingFulfillment(new CompletedTransaction(txid, "invented", "0", "XXX"));
        manager.AddToPendingFulfillment(new CompletedTransaction(txid, sale.receipt, "0", "XXX"));
        Host.RunUntil(() => Gateway.Calls(Complete).Count > 0);

        ServiceManager.OnTeardown();
        SignInAndSettle();
        manager = new TransactionManager();
        manager.OnFulfillmentFailed += (_, _) => heard.Add("refused");
        manager.OnFulfillmentComplete += _ => heard.Add("complete");
        manager.Initialize();
        Host.RunUntil(() => heard.Count == 2);

        Assert.Equal(["refused", "complete"], heard);
        Assert.Equal(5, Sunstones);
        TakeErrors();
    }

    private static Promise<T> Get<T>(string path) => Platform.Requester.Request<T>(Method.GET, path);

    private void Start()
    {
        SignInAndSettle();
        _store = new PaymentDelegateIAP(new PracticeTill((_, answer) => _answer = answer));
        Await(_store.Initialize());
        Host.Run(seconds: 0.5);
    }

    /// <summary>Starts a purchase, and waits until the till asks whether to ring it.</summary>
    private Promise<CompletedTransaction> Ask()
    {
        var purchase = _store.StartPurchase(Listing, Sku);
        Host.RunUntil(() => _answer is not null);
        return purchase;
    }

    private sealed record Sale(string sku, string payload, string receipt);

    private sealed record Ledger(List<Sale> sales);

    private sealed record Holding(string id, int amount);

    private sealed record Stock(List<Holding> currencies, List<object> items);
}
