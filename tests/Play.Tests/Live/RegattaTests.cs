using Engine;
using Engine.Hosting;
using Game.Collection;
using Game.Currency;
using Game.DevConsole;
using Game.Framework;
using Game.Idle;
using Game.IdleScreen;
using Game.Live;
using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Shell;
using Game.Ui;

namespace Play.Tests.Live;

public sealed class RegattaTests : EventGame
{
    [Fact]
    public void Left_open_over_the_start_the_game_announces_the_race_once_and_then_invites_once()
    {
        StartQualified(RegattaStart.AddSeconds(-40));
        var announcement = DismissUntil<EventPopupPanel>();
        Assert.Equal("Lantern Regatta", announcement.titleText.Value);
        Assert.Equal("Soon", EventButton.titleText.Value);
        Host.Run(0.5);
        Look("event-announced");

        var invitation = Await<EventEnterPanel>();
        Host.Run(0.5);
        Look("event-invitation");
        Assert.Equal("Event", EventButton.titleText.Value);
        Assert.Contains("Quill", Read(invitation.milestoneBannerItem));
        Host.Tap(Key.Escape);
        Host.Run(1);
        Look("event-button");

        Restart();
        Click(Await<ReentryPopupPanel>().continueButton);
        Host.Run(5, 0.1);
        Assert.False(Panels.IsPanelOpen<EventEnterPanel>());
        Assert.True(EventButton.attractParticles!.IsPlaying);
    }

    [Fact]
    public void A_way_home_that_cannot_be_asked_for_leaves_no_curtain()
    {
        JoinRegatta(timeLeft: TimeSpan.FromDays(2));
        for (var request = 0; request < 2; request++)
            Simulation.ControllerQueue.SendWhenReady(
                NetMsg.Post("user/set_lang").Param("new_lang", "en"), null, null, null, ignoreCurrencyCheck: true);

        Assert.Throws<InvalidOperationException>(() => ContentTransition.SwitchToMainContent(forceSwitch: false));
        Host.Run(5, 0.1);

        Assert.False(Panels.IsPanelOpen<EventTransitionPanel>() || Panels.IsAnyUILocked);
        Switch();
        Assert.False(IsInEvent);

        // What has kept the queue busy is answered without a balance.
        TakeErrors();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_restart_that_is_chosen_on_the_way_in_or_home_comes_as_soon_as_the_line_is_back(bool intoEvent)
    {
        JoinRegatta(timeLeft: TimeSpan.FromDays(1));
        AutomateFirstMachine();
        if (intoEvent)
            Switch();
        StopBackend();
        Click(EventButton);
        Host.Run(seconds: 10, step: 0.1);
        ErrorLogger.HandlePlatformError(new ErrorCode(0) { MayBeDone = true });
        Await<ErrorPanel>();

        AwaitRestart(() =>
        {
            Host.Tap(Key.Enter);
            Host.Run(seconds: 3, step: 0.1);
            StartBackend();
        });
        TakeErrors();
    }

    [Fact]
    public void Inside_the_race_the_sign_follows_the_score_and_leads_to_prizes_and_standings()
    {
        JoinRegatta(timeLeft: TimeSpan.FromDays(2));
        var sign = Display.eventProgress!;
        Assert.Equal("Moth Co", Me.playerName);
        Assert.Equal("50", sign.rewardItem.quantityText!.Value);
        Look("event-new");

        AutomateFirstMachine();
        Quit(awayFor: TimeSpan.FromHours(6));
        Start();
        Dismiss();
        Click(EventButton);
        Host.RunUntil(() => Panels.IsPanelOpen<EventTransitionPanel>());
        Host.Run(0.7);
        Look("event-transition");
        AwaitSwitch(intoEvent: true);
        Host.Run(3, 0.1);
        Dismiss();
        Look("event-inside");
        sign = Display.eventProgress!;
        Assert.Single(sign.milestoneDisplay.milestoneImages, pip => pip.Material == sign.milestoneDisplay.completedMaterial);
        Assert.Equal("2", sign.rewardItem.quantityText!.Value);

        Click(Display.eventInfoButton!);
        Assert.Contains("100 leftover paper lanterns become 50 brass, 300 at most.", Read(Await<EventThresholdPanel>()));
        Host.Run(0.5);
        Look("event-thresholds");
        Dismiss();

        Click(sign.leaderboardButton);
        var standings = Await<FullEventLeaderboardPanel>();
        Host.Run(0.5);
        Look("event-standings");
        Assert.Contains("Moth Co", Read(standings));
        Click(standings.topRankButton);
        Host.Run(0.5);
        Look("event-leaders");
        Assert.DoesNotContain("Moth Co", Read(standings));
        Assert.Contains(Read(standings), name => name.EndsWith(" (town)"));

        Click("Place 1");
        Assert.Contains("3 Feathers", Read(Await<RankRewardDetailPanel>()));
        Host.Run(0.5);
        Look("event-rank-prizes");
        Assert.True(standings.IsOpen);
        Dismiss();

        Click(EventButton);
        Host.Run(0.7);
        Look("event-going-home");
    }

    [Fact]
    public void When_it_ends_under_the_player_the_back_key_leads_home_and_the_prizes_are_paid_once()
    {
        JoinRegatta(timeLeft: TimeSpan.FromMinutes(5));
        AutomateFirstMachine();
        Host.RunUntil(() => RegattaEnd - Host.Clock.GetUtcNow() < TimeSpan.FromSeconds(0.6), withinSeconds: 400, step: 0.25);
        Simulation.CurrentStage!.generators[0].IncrementGeneratorUnit(1);
        var score = Simulation.ServerContent.cumulativeAmount;

        Assert.Equal("That is time", Await<EventPopupPanel>().titleText.Value);
        Look("event-over");
        Host.Run(30, 0.25);
        Host.Tap(Key.Escape);
        AwaitSwitch(intoEvent: false);
        Assert.Equal(score, Events.DoneEvent!.score, tolerance: 30);
        Assert.Equal("Prizes", EventButton.titleText.Value);
        Look("event-claimable");

        Assert.Equal(["50 Brass"], ClaimPrizes());
        Assert.Equal(50, Balance(CurrencySymbols.Soft));
        Assert.Equal(EventState.AnnouncePhase, Events.GetState());
        Host.Run(5, 0.25);
        Assert.False(Panels.IsPanelOpen<EventPopupPanel>());

        // The game is left open until the next one begins.
        AdvanceTo(RegattaStart.AddDays(7));
        DismissUntil<EventEnterPanel>();
    }

    [Fact]
    public void What_is_collected_by_hand_while_the_game_shows_time_left_still_wins_a_prize()
    {
        EditDefinitions("the_moorings.xml", "payout=\"12\"", "payout=\"120000\"");
        JoinRegatta(timeLeft: TimeSpan.FromMinutes(5));
        var (machine, end) = (Simulation.CurrentStage!.generators[0], Events.RunningEvent!.endTime);
        machine.Buy();
        AdvanceTo(RegattaEnd.AddSeconds(-10));
        Host.RunUntil(() => end.SecondsFromNow() < 0.2, step: 0.05);

        machine.Collect(1);
        Host.RunUntil(() => Cover is not null, step: 0.1);
        Dismiss();

        Assert.Equal(["100 Brass"], ClaimPrizes());
    }

    [Fact]
    public void Standings_that_are_left_open_close_with_the_race_so_that_its_end_can_be_told()
    {
        JoinRegatta(timeLeft: TimeSpan.FromMinutes(3));
        Click(Display.eventProgress!.leaderboardButton);
        Await<FullEventLeaderboardPanel>();

        Host.Clock.Sleep(TimeSpan.FromHours(8));

        Assert.Equal("That is time", Await<EventPopupPanel>().titleText.Value);
    }

    [Fact]
    public void Nobody_is_asked_for_a_name_for_a_race_that_is_over()
    {
        StartQualified(RegattaStart.AddSeconds(-2));
        Click(DismissUntil<EventEnterPanel>().startButton);
        var question = Await<InputPopupPanel>();

        Host.Clock.Sleep(TimeSpan.FromDays(5));

        Host.RunUntil(() => question.IsClosed, withinSeconds: 10, step: 0.1);
        Assert.False(Me.playerNameNotifyOnce);
    }

    [Fact]
    public void A_level_that_is_bought_too_late_costs_nothing_and_says_why()
    {
        JoinRegatta(timeLeft: TimeSpan.FromMinutes(3));
        AutomateFirstMachine();
        Give(CurrencySymbols.EventSoft, 200);
        Give("agent.quill_sailor", 20);
        Dismiss();
        AgentDetailsPanel.OpenWith(Me.collection.Single(agent => agent.Level > 0 && agent.Shards > 10), backAction: null);
        var details = Settled<AgentDetailsPanel>();
        Host.RunUntil(() => Events.GetState() == EventState.Complete, withinSeconds: 400, step: 0.25);

        // A click on its way in the very moment. From the next frame on, the end is told over the button.
        details.purchaseButton!.button.Clicked.Raise();

        Assert.Contains(LanguageManager.Get("Error.game.EventOverError"), Read(Await<ErrorPanel>()));
        Assert.Equal(200, Balance(CurrencySymbols.EventSoft));
        Host.Tap(Key.Escape);
        Assert.Equal("That is time", Await<EventPopupPanel>().titleText.Value);
        Look("event-over-in-the-guild");
        Host.Tap(Key.Escape);
        AwaitSwitch(intoEvent: false);
        Assert.True(details.IsClosed);
    }

    [Fact]
    public void A_way_home_that_fails_ends_in_a_restart_at_home()
    {
        JoinRegatta(timeLeft: TimeSpan.FromDays(1));
        OpenElsewhere();
        Click(EventButton);
        var error = Await<ErrorPanel>();

        AwaitRestart(() => Click(error.ExitButton));

        Assert.False(IsInEvent);
    }

    [Fact]
    public void A_way_home_without_a_line_says_so_and_ends_at_home_when_it_returns()
    {
        JoinRegatta(timeLeft: TimeSpan.FromDays(1));
        StopBackend();
        Click(EventButton);
        Host.Run(30, 0.1);
        Look("way-home-without-line");
        Assert.Contains(LanguageManager.Get("NoAnswerYet"), Read(Panels.FindPanelIfExists<LoadingWidget>()!));

        StartBackend();
        AwaitSwitch(intoEvent: false);
        TakeErrors();
    }

    [Fact]
    public void A_claimed_race_is_not_offered_again_while_the_feed_is_late()
    {
        JoinRegatta(timeLeft: TimeSpan.FromHours(1));
        Quit(awayFor: TimeSpan.FromHours(2));
        Start();
        Dismiss();
        Assert.True(Events.HasDoneEvent);

        var claim = Events.CompleteEvent();
        Host.RunUntil(() => !Events.HasDoneEvent);

        Assert.Single(ServiceManager.Resolve<Game.Online.Platform.PlatformService>().Events.GetData()!.done);
        Host.RunUntil(() => claim.IsCompleted);
    }

    /// <summary>The feed is fetched again in the moment that the reminder is due.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(1)]
    [InlineData(4)]
    public void Its_end_is_announced_to_a_player_who_is_away_and_has_won_something(double frame)
    {
        JoinRegatta(timeLeft: TimeSpan.FromHours(12));
        AutomateFirstMachine();
        Quit(awayFor: TimeSpan.FromHours(11.9));
        Start();
        Dismiss();

        Host.Minimise();
        Host.Run(seconds: 400, frame);
        Assert.Contains("It is all over", Host.ShownNotifications.Select(shown => shown.Title));
    }

    [Fact]
    public void Three_weeks_later_the_claim_waits_and_the_next_race_begins_afresh()
    {
        JoinRegatta(timeLeft: TimeSpan.FromDays(1));
        AutomateFirstMachine();
        Give(CurrencySymbols.EventSoft, 41);
        var members = Me.collection.Count;
        Quit(awayFor: TimeSpan.FromDays(21));
        Start();
        Click(Await<ReentryPopupPanel>().continueButton);
        var end = Await<EventThresholdPanel>();
        Assert.InRange(Events.DoneEvent!.score, 6 * 2 * 86_000, 6 * 2 * 86_400);
        Host.Run(0.5);
        Look("event-end");
        Assert.Equal(("41", "20"), (end.eventCurrency.quantityText!.Value, end.mainCurrency.quantityText!.Value));
        Click(end.closeButtons[0]);
        var ranks = Await<EventLeaderboardPanel>();
        Host.Run(0.5);
        Look("event-final-ranks");
        Assert.Equal("40", ranks.ownRankItem.playerRank.Value);
        Click(ranks.closeButtons[0]);
        Assert.Contains("50", ranks.ownPrize.GetAllInChildren<Engine.Typography.Text>().Select(label => label.Value));
        Assert.Equal(["120 Brass"], ReadRewards());
        Assert.Equal((120, 0), (Balance(CurrencySymbols.Soft), Balance(CurrencySymbols.EventSoft)));
        Assert.Equal(members - 1, Me.collection.Count);

        Host.Run(10, 0.1);
        Assert.False(Panels.IsPanelOpen<EventEnterPanel>());
        Click(EventButton);
        Join();
        Assert.True(Simulation.ServerContent.IsProbablyFirstTime());
        AutomateFirstMachine();
        Assert.Equal(members, Me.collection.Count);
        Assert.Equal(12, Simulation.CurrentStage!.generators[0].payoutCurrencyPerSecond);
    }

    [Fact]
    public void An_end_during_a_fight_of_the_climb_interrupts_nothing()
    {
        JoinRegatta(timeLeft: TimeSpan.FromMinutes(5));
        Assert.False(IsBoostOffered());
        Switch();
        Assert.True(IsBoostOffered());
        var building = Simulation.ServerContent.currentStageIndex;
        Host.RunUntil(() => RegattaEnd - Host.Clock.GetUtcNow() < TimeSpan.FromSeconds(15), withinSeconds: 400, step: 0.25);
        GameCommands.godMode = true;
        Screen.OnAscendClicked();
        Click(Await<AscensionPopupPanel>().okButton);

        Host.RunUntil(() => Events.GetState() == EventState.Complete, step: 0.1);
        Assert.True(ServiceManager.Resolve<BossFight>().IsPlaying);
        Assert.False(Panels.IsPanelOpen<EventPopupPanel>());
        SkipFight();
        Host.RunUntil(
            () => Simulation.ServerContent.currentStageIndex > building && Balance(CurrencySymbols.Soft) > 0, step: 0.1);
        Host.Run(5, 0.1);
        Dismiss();

        Assert.Equal("Prizes", EventButton.titleText.Value);

        static bool IsBoostOffered() => Screen.Owner.GetInChildren<BoostAdIndicator>() is not null;
    }

    [Fact]
    public void An_end_during_a_scene_of_the_race_waits_for_the_scene()
    {
        JoinRegatta(timeLeft: TimeSpan.FromMinutes(1));
        PlotPointService.Current.PlayPlotPoint(new("plot_regatta_01_middle", "plot_regatta_01_middle"), callback: null);

        Host.RunUntil(() => Events.GetState() == EventState.Complete, withinSeconds: 90, step: 0.25);
        Host.Run(2, 0.1);
        Assert.True(Panels.IsPanelOpen<PlotPointPanel>() && !Panels.IsPanelOpen<EventPopupPanel>());

        DismissUntil<EventPopupPanel>();
        Host.Tap(Key.Escape);
        AwaitSwitch(intoEvent: false);
        Assert.Equal("Prizes", EventButton.titleText.Value);
    }

    [Fact]
    public void A_player_who_is_not_looking_is_reminded_of_the_prizes()
    {
        JoinRegatta(timeLeft: TimeSpan.FromHours(4));
        AutomateFirstMachine();
        Quit(awayFor: RegattaEnd.AddMinutes(-5) - Host.Clock.GetUtcNow());
        Start();
        Dismiss();
        Host.Minimise();
        Host.Run(310, 1);

        Assert.Single(Host.ShownNotifications, shown => shown.Title == "It is all over");
    }

    [Fact]
    public void A_race_without_any_score_ticks_no_threshold()
    {
        JoinRegatta(timeLeft: TimeSpan.FromHours(1));
        Quit(awayFor: TimeSpan.FromHours(2));
        Start();
        Dismiss();

        Click(EventButton);
        var rows = Await<EventThresholdPanel>().Owner.GetAllInChildren<EventThresholdDisplay>().ToList();
        Assert.NotEmpty(rows);
        Assert.All(rows, row => Assert.Equal(0, row.markerCheck.Alpha));
    }

    [Fact]
    public void Fifty_trips_at_odd_moments_lose_no_earnings_and_leave_nothing_behind()
    {
        JoinRegatta(timeLeft: TimeSpan.FromDays(2));
        AutomateFirstMachine();
        var before = new[] { Measure(), Measure() };
        var objects = CountObjects();

        var dice = new Random(5);
        for (var trip = 0; trip < 50; trip++)
        {
            // A request is under way, or a command waits, or neither.
            if (trip % 2 == 0)
                Simulation.ControllerQueue.SendSoon();
            Host.RunFrames(dice.Next(3));
            Switch();

            // Long enough that the cycles which a switch interrupts hardly count.
            Host.Run(dice.Next(20), 0.1);
        }

        Assert.InRange(CountObjects(), 0, objects);
        foreach (var (then, now) in before.Zip([Measure(), Measure()]))
        {
            var expected = then.PerSecond * (now.Time - then.Time).TotalSeconds;
            Assert.InRange(now.Earned - then.Earned, expected * 0.9, expected * 1.1);
        }

        (DateTimeOffset Time, double Earned, double PerSecond) Measure()
        {
            Switch();
            var perSecond = Util.AutomatedPayoutPerSecond(Simulation.ClientContent);
            return (Host.Clock.GetUtcNow(), Simulation.ServerContent.cumulativeAmount, perSecond);
        }

        static int CountObjects() => Runtime.Scenes.FindAll<Component>(includeInactive: true).Count();
    }
}
