using Backend;
using Game.Collection;
using Game.Currency;
using Game.Framework;
using Game.Online.Platform;
using Game.Rewards;
using Game.Store;
using Game.Ui;
using static Play.Tests.Market.MarketGame;
using static Play.Tests.PlayedGame;

namespace Play.Tests.Market;

/// <summary>Purchases during which the game dies, or the way to the backend fails.</summary>
public sealed class TroubledShopTests
{
    private static readonly HeadStart Late = new("glasshouse_again", "30 sunstone") { IsAutomated = true };

    /// <param name="lastRequest">A word in the body of the request during which the game dies.</param>
    /// <param name="arrives">Whether the backend still gets that request.</param>
    [Theory]
    [InlineData("night_market.proper_sleep", true)]
    [InlineData("time_skip_id", false)]
    [InlineData("time_skip_id", true)]
    public void A_nap_bought_just_before_the_game_dies_pays_once(string lastRequest, bool arrives)
    {
        using var game = new MarketGame(Late);
        using var line = new DyingLine(game.Server.PlatformAddress, lastRequest, arrives);
        StartAgain(game, game.Server.PlatformAddress, $"{line.Address}/game/");
        game.EnterShop();
        var card = Card<TimeSkipListingDisplay>("proper_sleep")!;
        game.ScrollTo(card);
        var before = Simulation.ServerContent.amount;
        var estimate = TimeSkipListingDisplay.CalculateCurrencyGained(seconds: 12 * 3600);

        game.Click(card.purchaseButton);
        game.Settled<ConfirmationPopupPanel>();
        game.Click("Buy");
        game.Host.RunUntil(() => line.IsDead, withinSeconds: 120, step: 0.1);
        game.TakeErrors();

        // The first start claims what is left to claim. The second shows that the backend agrees.
        for (var start = 0; start < 2; start++)
        {
            StartAgain(game, game.Server.PlatformAddress, game.Server.GameServerAddress);
            Simulation.ControllerQueue.SendSoon();
            game.Host.RunUntil(() => Simulation.ControllerQueue.IsIdle);
            Assert.Equal(1, (Simulation.ServerContent.amount - before) / estimate, tolerance: 0.01);
            Assert.Equal(5, Sunstones);
        }
    }

    [Fact]
    public void The_rewards_are_shown_although_the_store_cannot_be_fetched_again()
    {
        const string Stores = "/object/commerce";
        using var game = new MarketGame(new("bakehouse"));
        using var gateway = new Gateway(game.Server.PlatformAddress);
        StartAgain(game, gateway.Address, game.Server.GameServerAddress);
        game.EnterShop();
        gateway.Forget();
        gateway.Plan(Stores, 503, times: 99);

        game.Click(Card<TimerLootBoxListingDisplay>("free_parcel")!.claimButton);

        Assert.Contains(game.Unpack(), card => card.Contains($"{Balance(CurrencySymbols.Soft)}") && card.Contains("Brass"));
        Assert.NotEmpty(gateway.Calls(Stores));
        game.Settled<ShopPanel>();
        Assert.False(Panels.IsAnyUILocked);

        gateway.DropPlans();
        game.Host.RunUntil(() => !Card<TimerLootBoxListingDisplay>("free_parcel")!.Listing!.active, step: 0.5);
        game.TakeErrors();
    }

    [Fact]
    public void A_purchase_whose_first_reply_is_lost_still_shows_its_goods_and_what_they_cost()
    {
        using var game = new MarketGame(Late);
        using var line = new ForgetfulLine(game.Server.PlatformAddress, "night_market.good_parcel");
        StartAgain(game, game.Server.PlatformAddress, $"{line.Address}/game/");
        game.EnterShop();

        game.Click(Card<PurchasableLootBoxListingDisplay>("good_parcel")!.buyButton);
        game.Settled<ConfirmationPopupPanel>();
        game.Click("Buy");

        Assert.NotEmpty(game.Unpack());
        Assert.Equal(30 - 8, Sunstones);
        game.TakeErrors();
    }

    [Fact]
    public void A_parcel_is_not_bought_again_while_the_answer_to_its_purchase_is_late()
    {
        using var game = new MarketGame(Late);
        using var line = new LossyLine(game.Server.PlatformAddress);
        StartAgain(game, game.Server.PlatformAddress, $"{line.Address}/game/");
        game.EnterShop();
        line.Mute = "purchase_direct";

        for (var attempt = 0; attempt < 2; attempt++)
        {
            game.Click(Card<PurchasableLootBoxListingDisplay>("good_parcel")!.buyButton);
            game.Settled<ConfirmationPopupPanel>();
            game.Click("Buy");
            game.Host.RunUntil(() => Read(game.Await<ConfirmationPopupPanel>()).Contains("Still wrapping"), step: 0.1);
            game.Host.Run(seconds: 1, step: 0.1);
            game.Click("Okay");
            game.Host.Run(seconds: 1, step: 0.1);
        }
        line.Mute = null;

        Assert.NotEmpty(game.Unpack());
        game.Host.Run(seconds: 10, step: 0.1);
        Assert.Equal(30 - 8, Sunstones);
    }

    [Fact]
    public void A_chit_whose_replies_are_lost_is_never_said_to_be_unspent()
    {
        using var game = new MarketGame(Late with { Goals = "1.7" });
        using var line = new LossyLine(game.Server.PlatformAddress);
        StartAgain(game, line.Address, game.Server.GameServerAddress);
        line.Mute = "coupon";

        game.Click(Display.specialOfferButton.Button);
        game.Click(game.Settled<OfferPanel>().purchaseButton);
        game.Host.RunUntil(() => Panels.IsPanelOpen<ErrorPanel>(), withinSeconds: 90, step: 0.25);

        Assert.Contains(LanguageManager.Get("ErrorMayBeDoneText"), Read(game.Await<ErrorPanel>()));
        game.TakeErrors();
    }

    [Fact]
    public void Odds_that_do_not_come_free_the_screen_soon_and_ask_for_no_restart()
    {
        using var game = new MarketGame(Late);
        using var line = new LossyLine(game.Server.PlatformAddress);
        StartAgain(game, game.Server.PlatformAddress, $"{line.Address}/game/");
        game.EnterShop();
        line.Mute = "drop_rates";

        game.Click(Card<PurchasableLootBoxListingDisplay>("good_parcel")!.dropRatePopupButton);
        game.Host.Run(seconds: 15, step: 0.1);

        Assert.False(Panels.IsAnyUILocked);
        Assert.Contains(LanguageManager.Get("ErrorText"), Read(game.Await<ErrorPanel>()));
        game.TakeErrors();
    }

    [Fact]
    public void Nothing_is_bought_after_a_batch_that_was_refused()
    {
        using var game = new MarketGame(Late);
        using var gateway = new Gateway(game.Server.PlatformAddress);
        StartAgain(game, game.Server.PlatformAddress, $"{gateway.Address}/game/");
        game.EnterShop();
        gateway.Plan("/game/idle/process_commands", 500);
        Simulation.CurrentStage!.generators[0].IncrementGeneratorUnit(1);

        game.Click(Card<PurchasableLootBoxListingDisplay>("good_parcel")!.buyButton);
        game.Settled<ConfirmationPopupPanel>();
        game.Click("Buy");
        game.Await<ErrorPanel>();
        game.Host.Run(seconds: 10, step: 0.1);

        Assert.Empty(gateway.Calls("/game/resource/purchase_direct"));
        game.TakeErrors();
    }

    [Fact]
    public void A_level_and_a_swap_whose_first_replies_are_lost_are_made_once_and_shown()
    {
        using var game = new MarketGame(new("glasshouse", "500 brass, maple level 1, 40 maple") { IsAutomated = true });
        using var line = new ForgetfulLine(game.Server.PlatformAddress, "purchase_level", "trade/execute");
        StartAgain(game, game.Server.PlatformAddress, $"{line.Address}/game/");
        var maple = Game.Account.Character.GetFirst()!.collection.Single(agent => agent.Archetype!.Name == "Maple");
        var (price, chosen) = (maple.next_level_cost!.cost!.amount, Simulation.ServerContent.trade!.receives[0]);
        var before = chosen.CurrentQuantity;

        AgentDetailsPanel.OpenWith(maple, backAction: null);
        game.Click(game.Settled<AgentDetailsPanel>().purchaseButton!);
        game.Host.RunUntil(() => maple.Level == 2);
        Assert.Equal(500 - price, Balance(CurrencySymbols.Soft));

        game.ReturnToTheBuilding();
        game.Click(Screen.Owner.GetInChildren<TradeIndicator>()!.button);
        game.Click(game.Settled<TradePanel>().confirmButton);
        game.Settled<RewardPopupPanel>();

        Assert.Equal((2, before + chosen.amount), (maple.Level, chosen.CurrentQuantity));
    }

    [Fact]
    public void A_purchase_on_the_platform_that_arrives_twice_is_charged_once()
    {
        using var game = new MarketGame(Late);
        using var echo = new Echo(game.Server.PlatformAddress, "/purchase?");
        StartAgain(game, echo.Address, game.Server.GameServerAddress);
        var commerce = ServiceManager.Resolve<PlatformService>().Commerce;

        for (var count = 0; count < 2; count++)
        {
            var purchase = commerce.Purchase("store.night_market.soft_exchange", "listing.night_market.pocketful");
            game.Host.RunUntil(() => purchase.IsCompleted);
        }

        StartAgain(game, game.Server.PlatformAddress, game.Server.GameServerAddress);
        Assert.Equal(30 - 2 * 3, Sunstones);
    }

    private static void StartAgain(MarketGame game, string platform, string gameServer)
    {
        game.Quit();
        game.Session.UseBackend(platform, gameServer, game.Server.ContentAddress);
        game.Start();
        game.ReturnToTheBuilding();
    }

    /// <summary>From the first request with that word on, no reply comes back; and nothing after it gets through.</summary>
    private sealed class DyingLine(string backend, string word, bool arrives) : Gateway(backend)
    {
        public bool IsDead { get; private set; }

        protected override async Task<(int Status, string Body)> AnswerAsync(Call call)
        {
            if (!IsDead && !call.Body.Contains(word))
                return await PassOnAsync(call);

            if (!IsDead && arrives)
                await PassOnAsync(call);
            IsDead = true;
            return (Broken, "");
        }
    }

    /// <summary>Passes on each request, but for each of the words it loses the first reply to one that has it.</summary>
    private sealed class ForgetfulLine(string backend, params string[] words) : Gateway(backend)
    {
        private readonly HashSet<string> _toForget = [.. words];

        protected override async Task<(int Status, string Body)> AnswerAsync(Call call)
        {
            var reply = await PassOnAsync(call);
            return _toForget.RemoveWhere((call.Url + call.Body).Contains) > 0 ? (Broken, "") : reply;
        }
    }

    /// <summary>Delivers each request with that word in its address twice.</summary>
    private sealed class Echo(string backend, string word) : Gateway(backend)
    {
        protected override async Task<(int Status, string Body)> AnswerAsync(Call call)
        {
            if (call.Url.Contains(word))
                await PassOnAsync(call);
            return await PassOnAsync(call);
        }
    }
}
