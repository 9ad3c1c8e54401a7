using Engine;
using Engine.Hosting;
using Game.Collection;
using Game.Idle;
using Game.Rewards;
using Game.Shell;
using Game.Store;
using Play.Tests.Guild;
using Play.Tests.Market;

namespace Play.Tests.Ui;

/// <summary>A player who clicks twice where once is meant, on everything that takes something for it.</summary>
public sealed class QuickClickTests : GuildGame
{
    [Theory]
    [InlineData(0.03)]
    [InlineData(0.15)]
    [InlineData(0.25)]
    public void A_double_click_sews_an_outfit_and_does_not_buy_its_next_level(double pause)
    {
        StartIn("bakehouse", "maple level 1, 1000 brass, 9 button, 9 ribbon, 9 feather");
        Click(OpenMember("maple").costumeList.GetCell(1)!.Get<CostumeListItem>()!);

        Host.DoubleClick(Settled<CostumePopupPanel>().upgradeButton.Owner, pause);
        Host.Run(1);

        Assert.Equal(800, Balance(Brass));
    }

    [Theory]
    [InlineData(false, 0.15)]
    [InlineData(false, 0.42)]
    [InlineData(true, 0.15)]
    public void A_double_click_buys_one_lot_of_patches_at_the_price_on_the_button(bool byKey, double pause)
    {
        StartIn("glasshouse_again", "2000 brass");
        Click(Display.storeToggle);
        Settled<ShopPanel>();
        Click(MarketGame.Card<ShardListingDisplay>("shelf")!.purchaseButton);
        var popup = Settled<ShardPopupPanel>();
        Assert.Equal("480", popup.currencyAmount.Value);

        if (byKey)
        {
            Host.Tap(Key.Enter);
            Host.Run(pause);
            Host.Tap(Key.Enter);
        }
        else
        {
            Host.DoubleClick(popup.btnPurchase.Owner, pause);
        }
        Host.Run(1);

        Assert.Equal(2000 - 480, Balance(Brass));
    }

    [Theory]
    [InlineData(0.06)]
    [InlineData(0.12)]
    [InlineData(0.2)]
    public void A_question_about_one_machine_does_not_upgrade_the_other_that_was_clicked_meanwhile(double pause)
    {
        StartIn("clock_row", "200 brass, 10 pendulum, 10 spring_winder");
        var cells = OpenMachines();
        var names = cells.Take(2).Select(cell => cell.title.Value).ToArray();

        Click(cells[0].upgradeButton);
        Host.Run(pause);
        Click(cells[1].upgradeButton);
        var question = Settled<GeneratorUpgradeConfirmationPopup>();
        Assert.Equal(names[0], question.generatorName!.Value);
        Click(question.upgradeButton);
        Host.Run(2);

        Assert.Equal(["2", "1"], cells.Take(2).Select(cell => cell.level.Value));
    }

    /// <summary>In this window, the button of the question lies over the edge of another machine's.</summary>
    [Theory]
    [InlineData("900 brass, 90 pendulum, 90 hourglass_works")]
    [InlineData("90 sunstone")]
    public void Three_calm_clicks_on_the_answer_upgrade_one_machine(string owning)
    {
        StartIn("clock_row", owning);
        Host.Resize(new Vector2(1280, 800));
        Host.Run(0.5);
        var cells = OpenMachines();
        var other = cells[4].upgradeButton.Transform.WorldRect;
        Click(cells[0].upgradeButton);
        Host.Run(1);

        for (var click = 0; click < 3; click++)
        {
            Host.Click(new Vector2(other.Center.X, other.Max.Y - 2));
            Host.Run(0.7);
        }

        Assert.Equal(["2", "1"], new[] { cells[0], cells[4] }.Select(cell => cell.level.Value));
    }

    [Fact]
    public void An_offer_that_arrives_is_not_exchanged_for_another()
    {
        StartIn("glasshouse_again");
        var offers = StoreService.Current.GetStore(StoreService.SpecialOffersStore)!;
        var (first, second) = (offers.listings[0], offers.listings[^1]);
        Assert.NotEqual(first.offer.titles[0], second.offer.titles[0]);

        OfferPanel.OpenWith(new Offer(offers, first, generator: null));
        Host.Run(0.1);
        OfferPanel.OpenWith(new Offer(offers, second, generator: null));

        Assert.Contains(first.offer.titles[0], Read(Settled<OfferPanel>()));
    }

    [Fact]
    public void A_double_click_on_Build_builds_one_machine_also_with_Buy_max_on()
    {
        Start();
        GiveGlim(5000);
        Host.Run(1);
        Click(Display.unitAmountToggleBtn);

        Host.DoubleClick(Row.purchaseButton.Owner);
        Host.Run(0.2);

        Assert.Equal(1, Row.Generator.generatorSavedData.generatorUnit);
    }

    [Fact]
    public void Buy_max_buys_what_the_button_said_when_it_was_pressed()
    {
        Start();
        GiveGlim(300);
        Host.Run(1);
        Click(Row.purchaseButton);
        Click(Display.unitAmountToggleBtn);
        Host.Step();
        var (said, price) = (Row.unitsPurchaseAmount!.Value, Row.unitsPurchasePrice!.Value);

        Host.Press(Row.purchaseUnitButton.Transform.WorldRect.Center);
        var before = Simulation.ServerContent.amount;
        GiveGlim(5000);
        Host.Run(0.1);
        Assert.Equal(said, Row.unitsPurchaseAmount.Value);
        Host.Release();

        Assert.Equal(price, Util.ToIdleCurrencyString(before + 5000 - Simulation.ServerContent.amount));
    }

    [Fact]
    public void Whoever_drums_on_plus_one_buys_one_more_with_every_click()
    {
        Start();
        GiveGlim(1_000_000);
        Host.Run(1);
        Click(Row.purchaseButton);
        Host.Run(1);

        for (var click = 0; click < 30; click++)
        {
            Host.Click(Row.purchaseUnitButton.Transform.WorldRect.Center);
            Host.Run(0.05);
        }

        Assert.Equal(31, Row.Generator.generatorSavedData.generatorUnit);
    }

    [Theory]
    [InlineData(Key.None)]
    [InlineData(Key.Enter)]
    [InlineData(Key.Escape)]
    public void Whoever_simply_goes_on_is_soon_past_a_newcomer_and_has_seen_them(Key key)
    {
        Start();
        Click(Row.purchaseButton);
        Host.Run(1);
        var plusOne = Row.purchaseUnitButton.Transform.WorldRect.Center;
        Click("Claim");
        Host.RunUntil(Panels.IsPanelOpen<RewardPopupPanel>);
        double start = Time.RealSinceStart, seconds = 0;

        while (Cover is not null && Time.RealSinceStart < start + 10)
        {
            Host.SendInOneFrame(HeadlessHost.FrameTime, key == Key.None ? Flashes.Click(plusOne) : Flashes.Tap(key));
            for (var frame = 0; frame < 15; frame++)
            {
                Host.Step();
                if (Panels.FindPanelIfExists<RewardUnlockPanel>() is not { IsOpen: true } welcome)
                    continue;

                seconds += HeadlessHost.FrameTime;
                Assert.True(welcome.button.IsInteractable || Host.ReadScreen().All(seen => seen.Words != "Welcome!"));
            }
        }

        Assert.InRange(seconds, 1, 2);
        Assert.InRange(Time.RealSinceStart - start, 1, 3);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(0.1, false)]
    [InlineData(0.2, true)]
    public void A_click_on_the_cross_of_a_screen_that_has_just_opened_hits_nothing_behind_it(double pause, bool counts)
    {
        StartIn("bakehouse");
        Click(Display.storeToggle);
        var market = Settled<ShopPanel>();
        var cross = market.closeButton!.Transform.WorldRect.Center;
        Host.Click(cross);
        Host.Run(1);

        Click(Display.storeToggle);
        Host.Run(pause);
        Host.Click(cross);
        Host.Run(1);

        Assert.Equal((!counts, false), (market.IsOpen, Panels.IsPanelOpen<GameSettingsMenu>()));
    }

    [Fact]
    public void Whoever_keeps_clicking_on_the_button_that_welcomes_a_newcomer_is_soon_heard()
    {
        Start();
        Click(Row.purchaseButton);
        Host.Run(1);
        Click("Claim");
        Click(Settled<RewardPopupPanel>().closeButton!);
        var welcome = Panels.FindPanelIfExists<RewardUnlockPanel>()!;

        for (var click = 0; click < 7; click++)
        {
            Host.Run(0.3);
            Host.Click(welcome.button.Transform.WorldRect.Center);
        }

        Assert.True(welcome.IsClosed);
    }

    [Fact]
    public void Whoever_goes_from_screen_to_screen_with_four_clicks_a_second_is_always_heard()
    {
        StartIn("glasshouse_again");
        AgentsListPanel.OpenWith(centerOnAgent: null);
        var member = Flashes.Click(Settled<AgentsListPanel>().peopleList.GetCell(0)!.Transform.WorldRect.Center);

        for (var round = 0; round < 6; round++)
        {
            Do(member);
            Assert.True(Panels.IsPanelOpen<AgentDetailsPanel>());
            Do(Flashes.Tap(Key.Escape));
            Assert.True(Panels.IsPanelOpen<AgentsListPanel>());
        }

        void Do(HostEvent[] act)
        {
            Host.SendInOneFrame(HeadlessHost.FrameTime, act);
            Host.Run(0.25 - HeadlessHost.FrameTime);
        }
    }
}
