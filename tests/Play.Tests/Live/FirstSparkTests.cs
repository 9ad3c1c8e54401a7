using Backend;
using Engine.Hosting;
using Game.Currency;
using Game.Live;
using Game.Tutorial;
using Game.Ui;
using Play.Tests.Story;

namespace Play.Tests.Live;

public sealed class FirstSparkTests : EventGame
{
    [Fact]
    public void It_waits_through_a_week_away_and_is_claimed_once_with_its_matches()
    {
        Start(new HeadStart("clock_row") { Goals = "1.11", Events = HeadStartEvents.All });
        Quit(awayFor: TimeSpan.FromDays(7));
        Start();
        Host.Run(3, 0.1);
        Assert.False(Panels.IsPanelOpen<EventEnterPanel>());

        Click(EventButton);
        Assert.False(Await<EventEnterPanel>().leaderboardBannerItem.IsRunning);
        Host.Run(0.5);
        Look("spark-invitation");
        Join();
        Assert.False(Display.eventProgress!.leaderboardButton.IsRunning);
        AutomateFirstMachine();
        Give(CurrencySymbols.StarterEventSoft, 1000);
        Look("spark-inside");
        Switch();

        // It ends while the player looks at the main building.
        AdvanceTo(Events.RunningEvent!.endTime.AddSeconds(-5));
        Host.RunUntil(() => Events.GetState() == EventState.Complete, step: 0.1);
        var end = DismissUntil<EventThresholdPanel>();
        Assert.Equal(("1000", "300"), (end.eventCurrency.quantityText!.Value, end.mainCurrency.quantityText!.Value));
        end.Close();
        Host.Run(0.5);
        var prizes = ClaimPrizes();

        Assert.Equal(2, prizes.Count);
        Assert.Equal("330 Brass", prizes[0]);
        Assert.Equal((330, 0), (Balance(CurrencySymbols.Soft), Balance(CurrencySymbols.StarterEventSoft)));
        Assert.False(EventButton.IsRunning);
        Restart();
        Assert.Null(Me.pseudoEvent);
    }

    [Fact]
    public void What_is_collected_by_hand_in_its_last_second_still_wins_a_prize()
    {
        EditDefinitions("market_square.xml", "payout=\"12\"", "payout=\"12000\"");
        Start(new HeadStart("clock_row") { Goals = "1.11", Events = HeadStartEvents.All });
        Dismiss();
        Click(EventButton);
        Join();
        var (machine, end) = (Simulation.CurrentStage!.generators[0], Events.RunningEvent!.endTime);
        machine.Buy();
        AdvanceTo(end.AddSeconds(-10));
        Host.RunUntil(() => end.SecondsFromNow() < 1, step: 0.1);

        machine.Collect(1);
        Host.RunUntil(() => !IsInEvent || Cover is not null, step: 0.1);
        Dismiss();

        Assert.Equal(["30 Brass"], ClaimPrizes());
    }

    [Fact]
    public void The_way_in_shows_the_whole_house_at_once_and_hides_how_the_building_is_taken_down()
    {
        Start(new HeadStart("clock_row") { Goals = "1.11", Events = HeadStartEvents.All });
        Dismiss();
        Click(EventButton);
        Host.RunUntil(() => Panels.FindPanelIfExists<EventTransitionPanel>() is not null);
        var curtain = Panels.FindPanelIfExists<EventTransitionPanel>()!;
        var (machines, alpha) = (0, 0f);
        curtain.Opened += () => machines = CountMachines();
        Simulation.onContentChanged += () => alpha = curtain.canvasGroup.Alpha;

        Join();

        Assert.Equal((Simulation.CurrentStage!.generators.Length, 1), (machines, alpha));

        int CountMachines() => curtain.house.Owner.GetAllInChildren<WebSprite>().Count(picture => picture.Owner.Name == "Machine");
    }

    [Fact]
    public void Its_story_is_told_on_entering_and_at_the_last_threshold_which_leaves_a_quarter_of_an_hour()
    {
        EditDefinitions("market_square.xml", "payout=\"12\"", "payout=\"2e12\"");
        Start(new HeadStart("clock_row") { Goals = "1.11", Events = HeadStartEvents.All, WithStory = true });
        Dismiss();
        Click(EventButton);
        Click(Await<EventEnterPanel>().startButton);
        Assert.Equal(["dialogue", "plot_spark_01_start"], WatchStory());

        Simulation.CurrentStage!.generators[0].Buy();
        Earn(1e12);
        Assert.Equal(["plot_spark_01_middle", "plot_spark_01_end", "dialogue"], WatchStory());
        Assert.InRange(Events.RunningEvent!.endTime.SecondsFromNow(), 600, 900);
        Look("spark-all-won");

        Switch();
        AdvanceTo(Events.RunningEvent!.endTime.AddSeconds(-5));
        Host.RunUntil(() => Events.GetState() == EventState.Complete, step: 0.1);
        Dismiss();
        Assert.Equal(6, ClaimPrizes().Count);
    }

    [Fact]
    public void Whoever_goes_through_its_story_with_the_enter_key_stays_there()
    {
        Start(new HeadStart("clock_row") { Goals = "1.11", Events = HeadStartEvents.All, WithStory = true });
        Dismiss();
        Me.playerNameNotifyOnce = true;
        EventButton.button.Select();
        var switches = 0;
        Simulation.onContentChanged += () => switches++;

        for (var press = 0; press < 60; press++)
        {
            Host.Tap(Key.Enter);
            Host.Run(0.8, 0.1);
        }

        Assert.Equal((1, true), (switches, Display.idleToggle.HasFocus));
    }

    [Fact]
    public void Its_fourth_threshold_plays_the_middle_scene_without_an_outro()
    {
        EditDefinitions("market_square.xml", "payout=\"12\"", "payout=\"4e8\"");
        Start(new HeadStart("clock_row") { Goals = "1.11", Events = HeadStartEvents.All, WithStory = true });
        Dismiss();
        Click(EventButton);
        Click(Await<EventEnterPanel>().startButton);
        WatchStory();

        Simulation.CurrentStage!.generators[0].Buy();
        Earn(3e8);
        Host.RunUntil(() => StoryGame.Scene == "plot_spark_01_middle", step: 0.1);

        // Whoever leaves in the middle of it finds it at the next visit, and not again after that.
        Quit();
        Start();
        Dismiss();
        Click(EventButton);
        Assert.Equal(["plot_spark_01_middle"], WatchStory());
        Switch();
        Click(EventButton);
        Assert.Empty(WatchStory());
    }

    /// <summary>The player is away for five minutes in all, and plays the event for five.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Leaving_the_game_from_inside_it_is_a_rest_and_playing_it_is_not(bool isPowerCut)
    {
        EditDefinitions("03_clock_row.xml", "<forced_idle id=\"3.9\" amount=\"180\"", "<forced_idle id=\"3.9\" amount=\"9000\"");
        Start(new HeadStart("clock_row") { Goals = "1 done, 3.9", Events = HeadStartEvents.All });
        Dismiss();
        Click(EventButton);
        Join();

        Host.Minimise();
        Host.Step(100);
        Host.Restore();
        Host.Run(300, step: 0.1);
        if (isPowerCut)
        {
            Host.Clock.Advance(TimeSpan.FromSeconds(200));
            Restart();
        }
        else
        {
            Quit(awayFor: TimeSpan.FromSeconds(200));
            Start();
        }
        Host.Run(5, step: 0.1);

        Assert.Equal(300, Simulation.ServerContent.Goals[2].progression, tolerance: isPowerCut ? 60 : 10);
    }

    /// <summary>Presses the back key through whatever comes, until nothing has for ten seconds.</summary>
    private List<string> WatchStory()
    {
        var seen = new List<string>();
        for (var calm = 0; calm < 100; calm++)
        {
            var now = StoryGame.Scene ?? (Panels.IsPanelOpen<TutorialDialoguePanel>() ? "dialogue" : null);
            if (now is not null && seen.LastOrDefault() != now)
                seen.Add(now);

            if (now is not null || !StoryGame.IsAtHome)
            {
                calm = 0;
                Host.Tap(Key.Escape);
            }

            Host.Step(0.1);
        }

        return seen;
    }
}
