using Engine.Hosting;
using Game.Collection;
using Game.Currency;
using Game.Framework;
using Game.Live;
using Game.Online.GameServer.Purchasing;
using Game.Online.Platform.Payments;
using Game.Rewards;
using Game.Store;
using Game.Ui;

namespace Play.Tests.Live;

/// <summary>The shop and the swaps inside an event.</summary>
public sealed class EventMarketTests : EventGame
{
    [Fact]
    public void The_event_parcel_shows_both_kinds_of_glim_and_pays_them()
    {
        JoinRegatta(timeLeft: TimeSpan.FromDays(1), owning: "20 sunstone");
        AutomateFirstMachine();
        var parcel = OpenShopAt<PurchasableLootBoxListingDisplay>();
        Look("event-shop");

        Click(parcel.dropRatePopupButton);
        var odds = Await<DropRatePopupPanel>();
        Host.Run(0.5);
        Look("event-parcel-odds");
        Assert.Equal(2, odds.Owner.GetAllInChildren<DropRateListItem>().Count(row => row.nameLabel.Value.Contains("Glim")));
        Assert.Contains("x5", Read(odds));
        Host.Tap(Key.Escape);
        Host.Run(0.5);

        var before = Simulation.ServerContent.amount;
        Click(parcel.buyButton);
        Click(Await<ConfirmationPopupPanel>().normalConfirm.confirmBtn);
        Await<RewardMomentPanel>();
        Host.Run(2, 0.1);
        Dismiss();
        Assert.Equal(12, Balance(CurrencySymbols.Hard));
        Assert.InRange(Simulation.ServerContent.amount - before, 5000, 6000);

        // The backend refuses this unless it has the same glim.
        Simulation.CurrentStage!.generators[0].IncrementGeneratorUnit(10);
        Host.RunUntil(() => Simulation.ControllerQueue.IsIdle, step: 0.1);
        Dismiss();
    }

    /// <remarks>Automated collections are no reason to call the backend, so it has heard of none of this hour.</remarks>
    [Fact]
    public void The_event_parcel_pays_the_share_that_its_odds_show_also_after_an_hour_of_watching()
    {
        JoinRegatta(timeLeft: TimeSpan.FromDays(1), owning: "8 sunstone");
        AutomateFirstMachine();
        Host.Run(3600, 1);
        Dismiss();
        var parcel = OpenShopAt<PurchasableLootBoxListingDisplay>();
        Click(parcel.dropRatePopupButton);
        var share = Await<DropRatePopupPanel>().Owner.GetAllInChildren<DropRateListItem>()
            .Single(row => row.nameLabel.Value.StartsWith("Glim:", StringComparison.Ordinal));
        Look("event-parcel-share");
        var shown = int.Parse(share.quantity.Value.TrimStart('x'), null);
        Host.Tap(Key.Escape);
        Host.Run(0.5);

        Click(parcel.buyButton);
        Click(Await<ConfirmationPopupPanel>().normalConfirm.confirmBtn);
        var (opening, glim) = (Await<RewardMomentPanel>(), new List<int>());
        while (opening.IsOpen)
        {
            if (opening.CurrentState == MomentPanel.State.ShowingReward && Read(opening.rewardItem) is [var amount, "Glim", ..])
                glim.Add(int.Parse(amount, null));
            Click(opening.nextButton);
            Host.Run(0.6, 0.1);
        }

        // The machine has gone on for some seconds.
        Assert.Equal(2, glim.Count);
        Assert.InRange(glim[1], shown, shown + 2);
    }

    [Fact]
    public void Patches_and_swaps_are_paid_in_the_events_currency_and_meet_its_goals()
    {
        var content = EditDefinitions("the_moorings.xml", "start_currency=\"200\"", "start_currency=\"4e6\"");
        EditedDefinitions.Edit(content, "the_moorings.xml", "<hit_generator_unit_targets id=\"3.1\"", """
            <make_purchases id="3.8" amount="1" reward="1 brass"/><complete_trades id="3.9" amount="1" reward="1 brass"/>
            <hit_generator_unit_targets id="3.1"
            """);
        StopBackend();
        StartBackend();
        JoinRegatta(timeLeft: TimeSpan.FromDays(1));
        AutomateFirstMachine();
        Click(OpenShopAt<ShardListingDisplay>().purchaseButton);
        Click(Await<ShardPopupPanel>().btnPurchase);
        var notice = Await<ConfirmationPopupPanel>();
        Assert.Contains(LanguageManager.Get("InsufficientFundsMessageNoPurchase"), Read(notice));
        Dismiss();
        Give(CurrencySymbols.EventSoft, 100);

        Click(OpenShopAt<ShardListingDisplay>().purchaseButton);
        Click(Await<ShardPopupPanel>().btnPurchase);
        Host.RunUntil(() => Balance(CurrencySymbols.EventSoft) == 60, step: 0.1);
        Dismiss();
        ClaimThirdGoal();

        // The swap is for patches of the third machine's member, and opens when she has joined.
        Assert.False(Simulation.ServerContent.trade!.IsAvailable);
        foreach (var machine in Simulation.CurrentStage!.generators.Skip(1).Take(2))
        {
            machine.Buy();
            Simulation.CurrentStage.ClaimGoal(Simulation.CurrentStage.activeGoals[0]!);
            Dismiss();
        }

        Click("Swap");
        var swap = Await<TradePanel>();
        Host.Run(0.5);
        Look("event-swap");
        Click(swap.confirmButton);
        Await<RewardPopupPanel>();
        Dismiss();
        Assert.Equal(30, Balance(CurrencySymbols.EventSoft));
        ClaimThirdGoal();
    }

    [Fact]
    public void A_purchase_confirmed_after_the_end_is_cancelled_and_costs_nothing()
    {
        JoinRegatta(timeLeft: TimeSpan.FromMinutes(5), owning: "20 sunstone");
        AutomateFirstMachine();
        Click(OpenShopAt<PurchasableLootBoxListingDisplay>().buyButton);
        var question = Await<ConfirmationPopupPanel>();
        Host.RunUntil(() => RegattaEnd - Host.Clock.GetUtcNow() < TimeSpan.FromSeconds(0.6), withinSeconds: 400, step: 0.25);
        Simulation.CurrentStage!.generators[0].IncrementGeneratorUnit(1);
        Host.Run(3, 0.1);

        Click(question.normalConfirm.confirmBtn);
        Await<EventPurchaseCancelledPopupPanel>();
        Host.Run(0.5);
        Look("event-purchase-cancelled");
        Assert.False(Panels.IsPanelOpen<EventPopupPanel>());

        DismissUntil<EventPopupPanel>();
        Host.Tap(Key.Escape);
        AwaitSwitch(intoEvent: false);
        Restart();
        Assert.Equal((20, EventState.Complete), (Balance(CurrencySymbols.Hard), Events.GetState()));
    }

    [Fact]
    public void An_offer_at_home_is_announced_at_home_only_and_until_it_has_been_seen()
    {
        JoinRegatta(timeLeft: TimeSpan.FromDays(1));
        Switch();
        var mark = Display.Owner.GetInChildren<StoreNotificationPoller>()!;
        TakeFreeParcel();
        Host.RunUntil(() => mark.newOfferNotification.ActiveSelf, step: 0.1);
        Look("offer-at-home");

        foreach (var isSeen in new[] { false, true })
        {
            if (isSeen)
                VisitShop();
            Switch();
            Look($"offer-in-event-{isSeen}");
            Assert.False(mark.newOfferNotification.ActiveSelf || mark.newItemsNotification.ActiveSelf);
            VisitShop();

            Switch();
            Host.Run(2, 0.1);
            Look($"offer-back-home-{isSeen}");
            Assert.Equal(!isSeen, mark.newOfferNotification.ActiveSelf);
        }
    }

    [Fact]
    public void New_goods_at_home_are_marked_at_home_only_and_until_they_have_been_seen()
    {
        JoinRegatta(timeLeft: TimeSpan.FromDays(1), owning: "5000 brass");
        Switch();
        VisitShop();
        TakeFreeParcel();
        Buy(StoreService.ShardStore, card => card.active);
        var mark = Display.Owner.GetInChildren<StoreNotificationPoller>()!;
        Host.RunUntil(() => mark.newItemsNotification.ActiveSelf, step: 0.1);

        foreach (var isSeen in new[] { false, true })
        {
            if (isSeen)
                VisitShop();
            Switch();
            Assert.False(mark.newItemsNotification.ActiveSelf);
            VisitShop();
            Switch();
            Host.Run(2, 0.1);
            Look($"new-goods-back-home-{isSeen}");
            Assert.Equal(!isSeen, mark.newItemsNotification.ActiveSelf);
        }
    }

    private static void Buy(string store, Predicate<PlayerListingView> isMeant)
    {
        var shelves = StoreService.Current.GetStore(store)!;
        ServiceManager.Resolve<PurchaseService>().Purchase(
            shelves, shelves.listings.Find(isMeant)!, callback: _ => { }, onError: null);
    }

    /// <summary>While that waits, the shop's button shows nothing else.</summary>
    private void TakeFreeParcel()
    {
        Buy(StoreService.LootBoxStore, listing => listing.cooldown > 0);
        Host.RunUntil(() => !StoreService.Current.IsTimerLootBoxReady(), step: 0.1);
    }

    private void VisitShop()
    {
        ShopPanel.OpenWith(backAction: null, onOpened: null, focusOnStore: null);
        Await<ShopPanel>();
        Dismiss();
    }

    private void ClaimThirdGoal()
    {
        var stage = Simulation.CurrentStage!;
        var brass = Balance(CurrencySymbols.Soft);
        Assert.True(stage.activeGoals[2]!.canClaim);
        stage.ClaimGoal(stage.activeGoals[2]!);
        Host.RunUntil(() => Balance(CurrencySymbols.Soft) == brass + 1, step: 0.1);
        Dismiss();
    }

    private T OpenShopAt<T>() where T : AbstractListingDisplay
    {
        ShopPanel.OpenWith(backAction: null, onOpened: null, focusOnStore: null);
        var shop = Await<ShopPanel>();
        Host.Run(1);
        return Assert.Single(shop.Owner.GetAllInChildren<T>());
    }
}
