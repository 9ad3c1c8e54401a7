using Backend;
using Engine.Hosting;
using Game.Ads;
using Game.Framework;
using Game.Idle;
using Game.IdleScreen;
using Game.Online.Platform;
using Game.Rewards;
using Game.Serialization;
using Game.Shell;
using Game.Ui;

namespace Play.Tests.Outside;

public sealed class PlaybillTests : OutsideGame
{
    private static BoostAd Boost => Simulation.ServerContent.boostAd!;

    private static IdleGeneratorUI? RowWithPresent => Screen.generatorUIs.SingleOrDefault(row => row.directRewardAd!.ActiveSelf);

    private static IdleGeneratorUI? VisitedRow => Screen.generatorUIs.SingleOrDefault(row => row.floatingAdButton!.IsRunning);

    [Fact]
    public void A_visitor_who_finds_no_machine_tries_again_but_not_at_once()
    {
        Start(new("clock_row"));
        ReturnToTheBuilding();
        var visitor = Simulation.ServerContent.floatingAd!;
        (visitor.delay, visitor.respawnIn) = (0, Timestamp.FromOffset(0));

        IdlePanel.CheckForFloatingAd();
        Host.Run(seconds: 2);
        Assert.Null(VisitedRow);
    }

    [Fact]
    public void Read_playbills_bank_up_to_four_hours_of_boost_and_a_closed_one_adds_nothing()
    {
        StartIn("glasshouse");
        OpenBoost("boost-resting");
        var bill = Await<PlaybillPanel>();
        Host.Run(seconds: 3);
        Look("playbill");
        Click(bill.keeperButton);
        Host.Tap(Key.Escape);
        Host.Run(seconds: 2);
        Assert.False(Boost.endAt.IsIncomplete);

        foreach (var hours in (int[])[2, 4, 4])
        {
            OpenBoost("boost-running");
            ReadPlaybill();
            Assert.Equal(hours * 3600, Boost.endAt.SecondsFromNow, tolerance: 15);
            Host.Run(seconds: 2);
        }

        Assert.Equal("Bakehouse", TheEvent("ad_clicked")["placement"]);
        Assert.Equal(
            3, Tracked.Count(each => each.eventName == "watch_ad" && each.eventParams["placement"] is "BoostIndicator"));
        Quit();
        Start();
        Assert.Equal(4 * 3600, Boost.endAt.SecondsFromNow, tolerance: 60);
    }

    [Fact]
    public void The_playbill_on_a_machine_returns_when_skipped_and_ten_minutes_after_it_has_paid()
    {
        StartIn("observatory");
        ConfirmPresent();
        Await<PlaybillPanel>();
        Host.Tap(Key.Escape);
        Host.Run(seconds: 2);
        Assert.Equal((0, false), (Brass, Panels.IsAnyUILocked));

        ConfirmPresent();
        ReadPlaybill();
        Await<RewardPopupPanel>();
        ReturnToTheBuilding();
        Assert.Equal(60, Brass);
        Assert.Equal(("0", "60", "Finished"), Values(TheEvent("watch_ad")));

        Host.RunUntil(() => VisitedRow is not null || RowWithPresent is not null, withinSeconds: 605, step: 0.25);
        Assert.Null(VisitedRow);

        static (object?, object?, object?) Values(IDictionary<string, object?> watched) =>
            (watched["pre_ad_balance"], watched["post_ad_balance"], watched["ad_status"]);
    }

    [Fact]
    public void Without_the_backend_the_playbill_on_a_machine_ends_in_the_error_dialog_and_is_offered_again()
    {
        StartIn("observatory");
        ConfirmPresent();
        StopBackend();
        ReadPlaybill();

        Await<ErrorPanel>();
        Assert.False(Panels.IsAnyUILocked);
        Assert.NotNull(RowWithPresent);
        StartBackend();
        TakeErrors();
    }

    [Fact]
    public void The_visitor_waits_for_the_settings_to_close_and_takes_no_click_that_is_meant_for_the_row()
    {
        StartIn("observatory");
        Panels.GotoPanel<GameSettingsMenu>();
        Host.Run(seconds: 320, step: 0.25);
        Assert.Null(VisitedRow);

        var firstOffer = Simulation.ServerContent.floatingAd!.id;
        Host.Tap(Key.Escape);
        var row = AwaitVisitor();
        Assert.NotEqual(RowWithPresent, row);

        row.floatingAdButton!.button.Clicked.Add(() => Assert.Fail("The banner has taken a click on the row."));
        while (VisitedRow is not null)
        {
            Click(row.purchaseUnitButton);
            Click(row.collectionWidget);
            Host.Run(seconds: 0.5);
        }

        Host.RunUntil(() => Simulation.ServerContent.floatingAd!.id != firstOffer);
        Assert.Equal(0, Brass);
        AwaitVisitor();
    }

    [Fact]
    public void A_visitor_whose_room_is_taken_comes_after_the_next_wait()
    {
        StartIn("clock_row");
        foreach (var row in Screen.generatorUIs)
            Screen.antFarmRig.PlayFancyRevealRoamingAgent(row, duration: 310, onRoamingAgentComplete: null);
        Host.Run(seconds: 320, step: 0.25);

        Assert.Null(VisitedRow);
        AwaitVisitor();
    }

    [Theory]
    [InlineData("collected", 15, "no ad")]
    [InlineData("read", 45, "Finished")]
    [InlineData("skipped", 45, "Skipped")]
    [InlineData("skipped and closed", 15, "no ad")]
    public void A_tapped_visitor_pays_once(string how, int brass, string status)
    {
        StartIn("clock_row");
        var banner = AwaitVisitor().floatingAdButton!;
        Host.Run(seconds: 6);
        Look("visitor");
        Click(banner);
        var popup = Await<FloatingAdPopupPanel>();
        Look("visitor-popup");
        Click(how == "collected" ? popup.collectButton : popup.confirmButton);
        if (how == "read")
            ReadPlaybill();
        if (how.StartsWith("skipped", StringComparison.Ordinal))
            Click(Await<PlaybillPanel>().closeButton!);
        if (how.EndsWith("closed", StringComparison.Ordinal))
        {
            Host.Run(seconds: 0.5);
            Click(popup.closeButton!);
        }

        Await<RewardPopupPanel>();
        Host.Run(seconds: 2);
        ReturnToTheBuilding();
        Assert.Equal((brass, status), (Brass, TheEvent("watch_floating_ad")["ad_status"]));
        Assert.False(banner.IsRunning);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_long_absence_is_doubled_by_a_playbill_even_by_one_that_cannot_be_shown(bool isNetworkBroken)
    {
        StartIn("observatory");
        Quit(awayFor: TimeSpan.FromHours(5));
        OutsideParties.Current = new()
        {
            Ads = () => Spy.On<IRewardedAdSdk>(new PlaybillNetwork(), (call, _) =>
            {
                if (isNetworkBroken && call == nameof(IRewardedAdSdk.ShowRewardedAd))
                    throw new InvalidOperationException("Out of paste.");
            }),
        };
        Start();
        FollowAnalytics();
        var popup = Await<ReentryPopupPanel>();
        Host.Run(seconds: 1.5);
        Look("welcome-back-offer");
        var earned = Simulation.ServerContent.amount;
        Click(popup.confirmButton);
        if (isNetworkBroken)
        {
            Assert.Contains("Out of paste.", Assert.Single(TakeErrors()));
            Look("welcome-back-failed");
            Click("Okay");
        }
        else
        {
            ReadPlaybill();
        }

        Assert.True(popup.IsClosed);
        Assert.Equal(2, Simulation.ServerContent.amount / earned, tolerance: 0.01);
        Assert.Equal(isNetworkBroken ? "Failed" : "Finished", TheEvent("watch_ad")["ad_status"]);
        Host.RunUntil(() => IdleControllerQueue.Current.IsIdle);
        Restart();
        Assert.Equal(2, Simulation.ServerContent.amount / earned, tolerance: 0.02);
    }

    [Fact]
    public void A_power_cut_before_the_answer_leaves_the_offer_to_double_an_absence_and_one_after_it_does_not()
    {
        StartIn("observatory");
        Quit(awayFor: TimeSpan.FromHours(5));
        Start();
        Await<ReentryPopupPanel>();

        // One at once, and one after more than a minute, in which the player has been there.
        Restart();
        Await<ReentryPopupPanel>();
        var earned = Simulation.ServerContent.amount;
        Host.Run(seconds: 100, step: 0.1);

        Restart();
        var popup = Await<ReentryPopupPanel>();
        Host.Run(seconds: 1.5);
        Look("welcome-back-after-power-cut");
        Assert.StartsWith("5h", popup.timeText.Value);
        Click(popup.confirmButton);
        ReadPlaybill();
        Host.RunUntil(() => IdleControllerQueue.Current.IsIdle);
        Assert.False(Simulation.IsOfferingReentryBoost);

        Restart();
        Host.Run(seconds: 3);
        Assert.False(Usable<ReentryPopupPanel>() is { confirmButton.IsRunning: true });
        Assert.Equal(2, Simulation.ServerContent.amount / earned, tolerance: 0.04);
    }

    [Fact]
    public void The_offer_to_double_an_absence_holds_up_no_restart()
    {
        StartIn("observatory");
        Quit(awayFor: TimeSpan.FromHours(5));
        Start();
        Await<ReentryPopupPanel>();
        var earned = Simulation.ServerContent.amount;

        AwaitRestart(() =>
        {
            ErrorLogger.HandlePlatformError(new ErrorCode(0) { MayBeDone = true });
            Await<ErrorPanel>();
            Host.Tap(Key.Enter);
        });
        Assert.InRange(Simulation.ServerContent.amount, earned, earned * 1.01);
        TakeErrors();
    }

    [Fact]
    public void After_three_restarts_one_playbill_is_reported_once()
    {
        Start();
        for (var restarts = 0; restarts < 3; restarts++)
            Restart();
        FollowAnalytics();

        var results = new List<AdResult>();
        GameAds.TryShow(results.Add);
        ReadPlaybill();
        Host.Run(seconds: 2);

        Assert.Equal([AdResult.Finished], results);
        Assert.Equal(["ad_opened", "ad_closed"], Tracked.Select(tracked => tracked.eventName));
    }

    [Theory]
    [InlineData("great_lamp", "Morning to be announced.")]
    [InlineData("harbour_kiosk_again", "Morning has been announced.")]
    public void The_bills_come_in_turn_and_know_whether_there_has_been_a_morning(string building, string firstSmallPrint)
    {
        Start(new HeadStart(building));
        var shops = new List<string>();
        for (var turn = 0; turn <= Playbills.Hanging.Count; turn++)
        {
            GameAds.TryShow(null);
            var bill = Await<PlaybillPanel>();
            Host.Run(seconds: turn, step: 0.25);
            Look($"playbill-{building}-{turn}");
            Assert.All([bill.shopText, bill.headlineText, bill.smallPrintText], text => Assert.NotEmpty(text.Value));
            Assert.Equal(turn % Playbills.Hanging.Count == 0, bill.smallPrintText.Value == firstSmallPrint);
            shops.Add(bill.shopText.Value);
            bill.Close();
            Host.Run(seconds: 0.5);
        }

        Assert.Equal([.. shops.Distinct(), shops[0]], shops);
    }

    private void OpenBoost(string picture)
    {
        Click(Screen.officeSelector.boostAdIndicator!);
        var popup = Await<AdModifierPopup>();
        Look(picture);
        Click(popup.confirmButton);
    }

    private void ConfirmPresent()
    {
        var row = RowWithPresent!;
        Screen.ScrollToRoom(row.listIndex + 1);
        Host.Run(seconds: 0.5);
        Look("present");
        Click(row.directRewardAdButton!);
        var popup = Await<AdsConfirmationPopup>();
        Look("present-popup");
        Click(popup.confirmButton);
    }

    private IdleGeneratorUI AwaitVisitor()
    {
        Host.RunUntil(() => VisitedRow is not null, withinSeconds: 320, step: 0.25);
        Screen.ScrollToRoom(VisitedRow!.listIndex + 1);
        Host.Step();
        return VisitedRow;
    }
}
