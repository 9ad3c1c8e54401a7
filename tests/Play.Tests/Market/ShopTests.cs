using Backend;
using Engine;
using Engine.Hosting;
using Game.Collection;
using Game.Currency;
using Game.DevConsole;
using Game.Framework;
using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Online.Platform.Payments;
using Game.Rewards;
using Game.Store;
using Game.Ui;
using static Play.Tests.Hud.HudGame;
using static Play.Tests.Market.MarketGame;
using static Play.Tests.PlayedGame;

namespace Play.Tests.Market;

public sealed class ShopTests
{
    private static readonly HeadStart Late = new("glasshouse_again", "2000 brass, 30 sunstone") { IsAutomated = true };

    private static bool IsLocked => Panels.IsAnyUILocked;

    [Fact]
    public void The_free_parcel_shows_what_it_paid_and_comes_back_by_itself()
    {
        using var game = new MarketGame(new("bakehouse"));
        game.EnterShop("first-market");

        game.Click(Card<TimerLootBoxListingDisplay>("free_parcel")!.claimButton);
        var cards = game.Unpack();
        game.Settled<ShopPanel>("first-market-waiting");

        Assert.Contains(cards, card => card.Contains($"{Balance(CurrencySymbols.Soft)}") && card.Contains("Brass"));
        Assert.False(Card<TimerLootBoxListingDisplay>("free_parcel")!.Listing!.active);
        game.Host.Run(seconds: 600, step: 1);
        Assert.True(Card<TimerLootBoxListingDisplay>("free_parcel")!.claimButton is { IsRunning: true, Interactable: true });
    }

    [Fact]
    public void A_taller_window_shows_more_and_wider_shelves_and_a_wider_one_takes_them_away()
    {
        using var game = new MarketGame(new("bakehouse"));
        game.EnterShop();
        var shelves = Shop.storeScroller.Transform;
        var beside = shelves.WorldRect;
        Assert.DoesNotContain(Shop.spareShelves, shelf => shelf.ActiveSelf);

        var wide = game.Host.ScreenSize;
        game.Host.Resize(new Vector2(800, 1100));
        game.Host.Run(seconds: 0.5, step: 0.1);
        Assert.True(Shop.storeScroller.Content.Size.Y >= Shop.storeScroller.Viewport.Size.Y - 200);
        Assert.Equal((0, 800), ((int)Math.Round(shelves.WorldRect.X), (int)Math.Round(shelves.WorldRect.Width)));

        game.Host.Resize(wide);
        game.Host.Run(seconds: 0.5, step: 0.1);
        Assert.DoesNotContain(Shop.spareShelves, shelf => shelf.ActiveSelf);
        Assert.Equal(beside, shelves.WorldRect);
    }

    [Fact]
    public void A_parcel_tells_its_odds_and_asks_before_sunstones_are_spent()
    {
        using var game = new MarketGame(Late);
        game.EnterShop("market");
        var card = Card<PurchasableLootBoxListingDisplay>("grand_parcel")!;

        game.Click(card.dropRatePopupButton);
        var odds = game.Settled<DropRatePopupPanel>("odds");
        Assert.Contains("25.00%", Read(odds));
        Assert.Contains("x48 - 144", Read(odds));
        game.Click(odds.closeButton!);
        game.Settled<ShopPanel>();
        game.Click(card.buyButton);
        game.Settled<ConfirmationPopupPanel>("question");
        game.Click("Buy");

        Assert.True(game.Unpack().Count >= 4);
        Assert.Equal(10, Sunstones);
    }

    [Theory]
    [InlineData(0.3)]
    [InlineData(0.6)]
    [InlineData(0.9)]
    public void Clicks_that_simply_go_on_after_Buy_buy_nothing_more_until_the_player_pauses(double pause)
    {
        using var game = new MarketGame(Late);
        var buy = AskForPocketful(game, new Vector2(1280, 800)).Center;

        for (var end = Time.RealSinceStart + 2.5; Time.RealSinceStart < end; game.Host.Run(pause))
            game.Host.Click(buy);
        Assert.Equal(30 - 3, Sunstones);

        game.Host.Run(1);
        game.Host.Click(buy);
        game.Host.Run(1);
        Assert.Equal(30 - 3 - 25, Sunstones);
    }

    [Fact]
    public void Who_means_it_need_not_wait_for_a_Buy_that_comes_up_under_the_pointer()
    {
        using var game = new MarketGame(Late);
        var buy = AskForPocketful(game, new Vector2(1280, 800)).Center;
        game.Host.Tap(Key.Escape);
        game.Host.Run(2);

        game.Host.Click(buy);
        game.Host.Run(0.7);
        game.Host.Click(buy);
        game.Host.Run(1);
        Assert.Equal(30 - 25, Sunstones);
    }

    [Fact]
    public void Three_calm_clicks_on_Buy_spend_no_brass_on_what_lies_behind_its_edge()
    {
        using var game = new MarketGame(new("bakehouse", "500 brass, 30 sunstone"));
        var buy = AskForPocketful(game, new Vector2(1024, 768));

        for (var click = 0; click < 3; click++)
        {
            game.Host.Click(new Vector2(buy.Max.X - 10, buy.Center.Y));
            game.Host.Run(0.7);
        }

        Assert.Equal((500 + 60, 30 - 3), (Balance(CurrencySymbols.Soft), Sunstones));
    }

    [Fact]
    public void Patches_cost_more_each_time_and_the_popup_stays_for_the_next()
    {
        using var game = new MarketGame(Late);
        game.EnterShop();
        game.Click(Card<ShardListingDisplay>("shelf")!.purchaseButton);
        var popup = game.Settled<ShardPopupPanel>("patches");
        Assert.Equal(
            ["Seed Vault", "Sun Egg"],
            popup.bonuses!.bonusLines.Where(line => line.root.Owner.IsActive).Select(line => line.root.categoryText.Value));

        foreach (var price in new[] { "480", "960" })
        {
            Assert.Equal(price, popup.currencyAmount.Value);
            game.Click(popup.btnPurchase);
            game.Settled<ShardPopupPanel>();
        }
        game.Click(popup.btnPurchase);
        game.Host.Run(seconds: 1);
        game.Look("too-dear");

        Assert.Equal(2000 - 480 - 960, Balance(CurrencySymbols.Soft));
        Assert.False(IsLocked);
    }

    [Theory]
    [InlineData(1, "x1 x1.25")]
    [InlineData(2, "x1.25 x1 x1.2")]
    public void Spare_parts_show_what_the_machine_does_now_or_at_its_next_level(int level, string bonuses)
    {
        string[] machines = ["moth_jar", "kettle_lamp", "net_loom", "tide_wheel"];
        var owning = string.Join(", ", machines.Select(machine => $"{machine} level {level}"));
        using var game = new MarketGame(new("harbour_kiosk_again", owning));
        game.EnterShop();

        game.Click(Shop.Owner.GetAllInChildren<ShardListingDisplay>().Last(card => card.Owner.IsActive).purchaseButton);
        var popup = game.Settled<ShardPopupPanel>($"spare-parts-{level}");

        Assert.Equal("Spare parts", popup.title.Value);
        Assert.Equal(bonuses, string.Join(' ', Read(popup.bonuses!).Where(text => text.StartsWith('x'))));
    }

    [Fact]
    public void Patches_on_their_way_in_go_with_the_shop()
    {
        using var game = new MarketGame(Late);
        game.EnterShop();
        game.Click(Card<ShardListingDisplay>("shelf")!.purchaseButton);
        game.Host.RunUntil(() => Panels.IsPanelOpen<ShardPopupPanel>());

        Shop.Close();
        game.Host.Run(seconds: 1);

        Assert.Equal((false, false), (Shop.IsOpen, Panels.IsPanelOpen<ShardPopupPanel>()));
    }

    [Fact]
    public void The_shelf_counts_patches_again_when_what_covered_it_has_closed()
    {
        using var game = new MarketGame(Late);
        game.EnterShop();
        var card = Card<ShardListingDisplay>("shelf")!;
        var member = ServiceManager.Resolve<RootObjectStore>().All<Agent>()
            .Single(agent => agent.Archetype!.full_resource_symbol == card.Listing!.FirstSpec());
        member.quantity = 7;
        game.Click(Card<PurchasableLootBoxListingDisplay>("grand_parcel")!.dropRatePopupButton);
        game.Click(game.Settled<DropRatePopupPanel>().closeButton!);
        game.Settled<ShopPanel>();

        Assert.StartsWith("7/", card.shardCard.shardFillText.Value);
    }

    [Fact]
    public void A_nap_pays_its_estimate_and_leaves_the_shelf()
    {
        using var game = new MarketGame(Late);
        game.EnterShop();
        var card = Card<TimeSkipListingDisplay>("proper_sleep")!;
        game.ScrollTo(card);
        game.Look("naps");
        var before = Simulation.ServerContent.amount;
        var estimate = TimeSkipListingDisplay.CalculateCurrencyGained(seconds: 12 * 3600);

        game.Click(card.purchaseButton);
        game.Settled<ConfirmationPopupPanel>("nap-question");
        game.Click("Buy");
        game.Host.Run(seconds: 5, step: 0.1);

        Assert.Equal(1, (Simulation.ServerContent.amount - before) / estimate, tolerance: 0.01);
        Assert.Null(Card<TimeSkipListingDisplay>("proper_sleep"));
        Assert.Equal(5, Sunstones);
    }

    [Fact]
    public void The_till_sells_only_when_it_is_rung_and_never_keeps_the_screen()
    {
        using var game = new MarketGame(Late);
        game.EnterShop();
        game.ScrollTo(Card<CurrencyPackDisplay>("handful")!);
        game.Look("till-shelf");

        game.Click(AtTheTill().leaveButton);
        game.Host.Run(seconds: 1.5);
        game.Look("left");
        Assert.False(Panels.IsPanelOpen<ErrorPanel>());
        game.Settled<ShopPanel>();

        ConfigDatabase.SetConfigValues($$"""{"{{PracticeTill.DeclinesKey}}":true}""");
        game.Click(AtTheTill().ringButton);
        game.Host.Run(seconds: 1.5);
        game.Look("declined");
        Assert.Equal((30, false), (Sunstones, IsLocked));
        game.Await<ErrorPanel>().Close();
        game.Settled<ShopPanel>();

        ConfigDatabase.SetConfigValues($$"""{"{{PracticeTill.DeclinesKey}}":false}""");
        game.Click(AtTheTill().ringButton);
        game.Settled<RewardPopupPanel>("till-reward");
        Assert.Equal(35, Sunstones);
        game.Restart();
        Assert.Equal(35, Sunstones);

        TillPanel AtTheTill()
        {
            game.Click(Card<CurrencyPackDisplay>("handful")!.purchaseButton);
            return game.Settled<TillPanel>("till");
        }
    }

    [Fact]
    public void A_purchase_without_a_server_says_so_and_frees_the_screen()
    {
        using var game = new MarketGame(new("bakehouse"));
        game.EnterShop();
        game.StopBackend();

        game.Click(Card<TimerLootBoxListingDisplay>("free_parcel")!.claimButton);
        game.Host.Run(seconds: 10);
        game.Look("no-server");

        Assert.False(IsLocked);
        Assert.Contains(LanguageManager.Get("PurchaseNoAnswer"), Read(game.Await<ErrorPanel>()));
        game.TakeErrors();
    }

    [Theory]
    [InlineData("jar", "PurchaseRefusal_NotOnSaleError")]
    [InlineData("pocketful", "PurchaseRefusal_NotOnSaleError")]
    [InlineData("jar", "PurchaseNoAnswer")]
    public void A_failure_is_told_in_the_players_words(string listing, string key)
    {
        using var game = new MarketGame(Late);
        game.EnterShop();
        var card = Card<CurrencyPackDisplay>(listing)!;
        card.Listing!.symbol += ".withdrawn";
        if (key == "PurchaseNoAnswer")
            game.StopBackend();

        new ShopPanel.PurchaseFlow(card, Shop).StartPurchase();

        Assert.Contains(LanguageManager.Get(key), Read(game.Await<ErrorPanel>()));
        Assert.Equal((30, false), (Sunstones, IsLocked));
        game.TakeErrors();
    }

    [Fact]
    public void A_slow_purchase_gives_the_screen_back_and_still_brings_its_goods()
    {
        using var game = new MarketGame(Late);
        game.EnterShop();
        game.ScrollTo(Card<CurrencyPackDisplay>("handful")!);
        game.Click(Card<CurrencyPackDisplay>("handful")!.purchaseButton);
        var till = game.Settled<TillPanel>();

        game.StopBackend();
        game.Click(till.ringButton);
        Assert.Contains(LanguageManager.Get("PurchasePendingTitle"), Read(game.Settled<ConfirmationPopupPanel>("pending")));
        Assert.False(IsLocked);
        game.StartBackend();

        game.Settled<RewardPopupPanel>();
        Assert.Equal(35, Sunstones);
        game.TakeErrors();
    }

    [Fact]
    public void The_chit_pays_for_its_offer_and_the_next_offer_takes_its_button()
    {
        using var game = new MarketGame(Late with { Goals = "1.7" });

        game.Click(Display.specialOfferButton.Button);
        game.Click(game.Settled<OfferPanel>("chit").purchaseButton);
        game.Unpack();
        game.ReturnToTheBuilding();
        game.Look("hud");
        game.Click(Display.specialOfferButton.Button);

        Assert.Contains("Hamper", Read(game.Settled<OfferPanel>("hamper")));
        game.Click(Panels.FindPanelIfExists<OfferPanel>()!.purchaseButton);
        game.Settled<ConfirmationPopupPanel>();
        game.Click("Buy");
        game.Settled<RewardPopupPanel>();
        game.Host.Run(seconds: 2, step: 0.1);
        game.Look("hamper-unpacked");
        game.ReturnToTheBuilding();
        game.EnterShop("night-shift");
        Assert.Equal(25, Sunstones);
        Assert.Contains("The Night Shift", Read(Shop));
    }

    [Fact]
    public void An_offer_that_was_taken_at_home_is_no_news_in_the_market()
    {
        using var game = new MarketGame(Late);
        game.EnterShop();
        game.Click(Card<TimerLootBoxListingDisplay>("free_parcel")!.claimButton);
        game.Unpack();
        game.ReturnToTheBuilding();
        var mark = Display.Owner.GetInChildren<StoreNotificationPoller>()!.newOfferNotification;
        StoreService.Current.ResetState();
        game.Host.RunUntil(() => mark.ActiveSelf);

        game.Click(Display.specialOfferButton.Button);
        game.Click(game.Settled<OfferPanel>().purchaseButton);
        game.Unpack();
        game.ReturnToTheBuilding();

        Assert.False(mark.ActiveSelf);
    }

    [Fact]
    public void Buying_the_last_machine_brings_an_offer_that_outlasts_a_restart_and_goes_when_the_machine_is_automated()
    {
        using var game = new MarketGame(new("glasshouse", "5 sunstone, dravella level 9"));
        game.Host.Run(seconds: 1);
        var vault = Stage.generators[^1];
        for (var gift = 0.0; gift < vault.costToBuy + vault.costToAutomate; gift += int.MaxValue)
            game.GiveGlim(int.MaxValue);
        game.ReturnToTheBuilding();

        vault.Buy();
        var host = game.Await<OfferInterruptPanel>().actorWebSpine.Transform;
        game.Host.Run(seconds: 1.5);
        game.Look("interruption");
        var offer = game.Settled<OfferPanel>("a-hand");
        Assert.Contains("Seed Vault", Read(offer));
        foreach (var (width, height) in new[] { (1024, 768), (1000, 1000), (800, 1100), (1104, 621) })
        {
            game.Host.Resize(new Vector2(width, height));
            game.Host.Step();
            var nose = host.WorldRect.Min + host.WorldRect.Size * new Vector2(0.78f, 0.58f);
            Assert.False(offer.Owner.Find("Body/Card")!.Transform.WorldRect.Contains(nose), $"{width} x {height} hides his face.");
        }
        game.Quit(awayFor: TimeSpan.FromMinutes(10));
        game.Start();
        game.ReturnToTheBuilding();

        Assert.True(Display.automationOfferButton.IsRunning);
        Assert.InRange(Offer.TimeRemaining(StoreService.Current.FindMostRecentAutomationOffer()!.listing), 1100, 1200);

        Stage.generators[^1].Automate();
        game.Host.RunUntil(() => !Display.automationOfferButton.IsRunning, withinSeconds: 10);
    }

    [Fact]
    public void An_automation_offer_that_has_run_out_comes_back_on_the_next_lap()
    {
        using var game = new MarketGame(new("harbour_kiosk_again"));
        var building = Stage.stageData.id;
        BuyTheLastMachine();
        game.Quit(awayFor: TimeSpan.FromHours(1));
        game.Start();
        game.ReturnToTheBuilding();
        Assert.False(Display.automationOfferButton.IsRunning);
        Assert.Empty(StoreService.Current.GetStore(StoreService.AutomationOffersStore)!.listings);

        do
        {
            var left = Stage.stageData.id;
            GameCommands.godMode = true;
            Simulation.ClientContent.Ascend(score: 0);
            game.Host.RunUntil(() => Simulation.CurrentStage is { } stage && stage.stageData.id != left, step: 0.25);
            game.ReturnToTheBuilding();
        }
        while (Stage.stageData.id != building);
        BuyTheLastMachine();

        Assert.True(Display.automationOfferButton.IsRunning);
        Assert.InRange(StoreService.Current.FindMostRecentAutomationOffer()!.SecondsRemaining, 1700, 1800);

        void BuyTheLastMachine()
        {
            game.GiveGlim(int.MaxValue);
            game.ReturnToTheBuilding();
            Stage.generators[^1].Buy();
            game.Await<OfferInterruptPanel>();
            game.Settled<OfferPanel>();
            game.ReturnToTheBuilding();
        }
    }

    [Fact]
    public void A_social_reward_claimed_through_the_platform_arrives_once()
    {
        using var game = new MarketGame(new("glasshouse"));
        var service = ServiceManager.Resolve<SocialRewardService>();

        // One unknown id refuses the whole claim.
        Assert.Equal(404, Finished(service.Claim(["website", "nowhere"])).Failure!.Code);
        var quantities = new List<int>();
        Finished(service.CollectRewards("website"))
            .Then(claim => quantities.AddRange(claim.rewards.Select(reward => reward.quantity)));
        Assert.Equal((3, 3), (Assert.Single(quantities), Sunstones));
        Assert.Equal("AlreadyClaimedError", Finished(service.CollectRewards("website")).Failure!.Error);

        game.Restart();
        Assert.Equal(3, Sunstones);
        game.TakeErrors();

        Promise<T> Finished<T>(Promise<T> promise)
        {
            game.Host.RunUntil(() => promise.IsCompleted);
            return promise;
        }
    }

    [Fact]
    public void A_swap_gives_what_was_chosen_and_is_back_after_its_wait()
    {
        using var game = new MarketGame(new("glasshouse", "500 brass") { IsAutomated = true });
        var indicator = Screen.Owner.GetInChildren<TradeIndicator>()!;
        var trade = Simulation.ServerContent.trade!;
        var (price, chosen) = (trade.ask!.amount, trade.receives[^1]);

        game.Look("swap-indicator");
        game.Click(indicator.button);
        var panel = game.Settled<TradePanel>("swap");
        game.Click(panel.receiveEntries[^1].toggle);
        game.Click(panel.confirmButton);
        game.ReturnToTheBuilding();

        Assert.Equal((500 - price, chosen.amount), (Balance(CurrencySymbols.Soft), chosen.CurrentQuantity));
        Assert.False(indicator.IsRunning);
        game.Host.Run(seconds: 602, step: 1);
        Assert.True(indicator.IsRunning);

        // A refusal that the server has not heard leaves the trade standing.
        game.Click(indicator.button);
        game.Settled<TradePanel>();
        game.StopBackend();
        game.Click(panel.dismissButton);
        game.Await<ErrorPanel>();
        Assert.Equal(TradeStatus.State.Populated, trade.state);
        game.TakeErrors();
    }

    [Fact]
    public void Swaps_that_have_not_opened_stay_away_however_long_the_game_is_open()
    {
        using var game = new MarketGame(new("bakehouse"));
        game.Host.Clock.Sleep(TimeSpan.FromDays(100));
        game.Host.Run(seconds: 2);
        game.Look("no-swap");

        Assert.Null(Screen.Owner.GetInChildren<TradeIndicator>());
    }

    /// <summary>Clicks on the price of the smallest pack of brass, and returns where "Buy" then lies: over other prices.</summary>
    private static Rect AskForPocketful(MarketGame game, Vector2 window)
    {
        game.Host.Resize(window);
        game.EnterShop();
        var card = Card<CurrencyPackDisplay>("pocketful")!;
        game.ScrollTo(card);
        game.Click(card.purchaseButton);
        return game.Settled<ConfirmationPopupPanel>().normalConfirm.confirmBtn.Transform.WorldRect;
    }
}
