using Backend;
using Game.Idle;
using Game.Store;

namespace Play.Tests.Idle;

/// <summary>The desktop's notifications while the window is minimised.</summary>
public sealed class ReminderTests : DevConsole.ConsoleGame
{
    private const string GoalMet = "A goal is met", Rested = "Well rested", StillDark = "The hill is still dark";

    private IEnumerable<string> Shown => Host.ShownNotifications.Select(shown => shown.Title);

    /// <summary>The goal of the Great Lamp takes hours. Its best machine pays every five minutes.</summary>
    /// <param name="boost">For how many seconds a boost will still double what the machines pay.</param>
    [Theory]
    [InlineData("clock_row", "3.8", 0)]
    [InlineData("great_lamp", "3.9", 0)]
    [InlineData("great_lamp", "3.9", 600)]
    [InlineData("great_lamp", "3.9", 14_400)]
    public void A_goal_that_completes_by_itself_is_announced_then_unless_the_player_is_back(string stage, string goals, int boost)
    {
        Start(new HeadStart(stage) { Goals = goals, IsAutomated = true });
        if (boost > 0)
            Simulation.ServerContent.boostAd!.ForceBoost(boost);
        var goal = Assert.IsType<DynamicCollectIdleCurrencyGoal>(Simulation.CurrentStage!.activeGoals[2]);
        StayAway(10);
        Assert.Empty(Shown);
        var missing = goal.targetProgression - goal.goalSequenceSavedData.progression;
        var before = Simulation.ServerContent.cumulativeAmount;

        Host.Minimise();
        Host.RunUntil(() => Shown.Contains(GoalMet), withinSeconds: 20_000, step: 1);
        Host.Restore();
        Host.Run(seconds: 0.1);
        Assert.True(goal.canClaim);
        Assert.InRange((Simulation.ServerContent.cumulativeAmount - before) / missing, 1, 1.25);
    }

    /// <summary>The rest is of 180 seconds in all, and an absence of at least 10.</summary>
    [Theory]
    [InlineData(60, 120)]
    [InlineData(176, 10)]
    public void A_rest_is_announced_when_what_is_left_of_it_is_over(double before, double left)
    {
        Start(new HeadStart("clock_row") { Goals = "3.9" });
        StayAway(before);
        Host.Step(seconds: 50);

        Host.Minimise();
        Host.Step();
        Host.Step(left - 2);
        Assert.Empty(Shown);
        Host.Step(4);
        Assert.Equal([Rested], Shown);

        Host.Restore();
        Host.Run(seconds: 5);
        Assert.True(Simulation.CurrentStage!.activeGoals[2]!.canClaim);
    }

    [Fact]
    public void A_rest_that_was_broken_off_inside_an_event_is_not_announced_as_if_it_had_gone_on()
    {
        Start(new HeadStart("clock_row") { Goals = "3.9", Events = HeadStartEvents.All });
        Type("starter start starter_event_content");
        Type("starter enter", seconds: 2);
        Assert.True(IsInEvent);
        StayAway(60);
        Host.Run(seconds: 60);
        StayAway(100);
        Assert.DoesNotContain(Rested, Shown);
    }

    [Theory]
    [InlineData("clock_row", true)]
    [InlineData("great_lamp", false)]
    public void Only_a_new_player_who_stays_away_is_reminded_after_half_an_hour(string stage, bool isReminded)
    {
        Start(new HeadStart(stage));
        StayAway(10);
        Host.Run(seconds: 1900, step: 10);
        Assert.Empty(Shown);

        StayAway(1801);
        Assert.Equal(isReminded ? [StillDark] : [], Shown);
    }

    [Fact]
    public void A_new_player_inside_an_event_is_not_reminded()
    {
        Start(new HeadStart("clock_row") { Events = HeadStartEvents.All });
        Type("starter start starter_event_content");
        Type("starter enter", seconds: 2);
        Assert.True(IsInEvent);
        StayAway(1801);
        Assert.DoesNotContain(StillDark, Shown);
    }

    [Fact]
    public void After_a_lamp_no_goal_of_the_old_building_is_announced()
    {
        Start(new HeadStart("clock_row") { Goals = "3.8", IsAutomated = true });
        TypeAndRestart("god");
        StayAway(10);
        var old = Simulation.CurrentStage;
        Simulation.ClientContent.Ascend(0);
        Host.RunUntil(() => Simulation.CurrentStage != old);
        StayAway(1000);
        Assert.Empty(Shown);
    }

    [Fact]
    public void The_end_of_a_boost_is_announced_also_after_a_new_start()
    {
        Start(new HeadStart("great_lamp"));
        Simulation.ServerContent.boostAd!.ForceBoost(600);
        Quit();
        Start();
        StayAway(700);
        Assert.Equal(["The boost has burnt down"], Shown);
    }

    /// <summary>The shelves are fetched again in the moment that the reminder is due.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(1)]
    [InlineData(4)]
    public void The_next_free_parcel_is_announced_also_while_the_market_is_restocked(double frame)
    {
        Start(new HeadStart("bakehouse"));
        ShopPanel.OpenWith(null, null, null);
        Await<ShopPanel>();
        Host.Run(seconds: 2);
        Click(Assert.Single(Engine.Runtime.Scenes.FindAll<TimerLootBoxListingDisplay>()).claimButton);
        Host.Run(seconds: 5, step: 0.1);

        Host.Minimise();
        Host.Run(seconds: 620, frame);
        Assert.Contains("A parcel for you", Shown);
    }

    private void StayAway(double seconds)
    {
        Host.Minimise();
        Host.Step();
        Host.Step(seconds);
        Host.Restore();
        Host.Run(seconds: 1);
    }
}
