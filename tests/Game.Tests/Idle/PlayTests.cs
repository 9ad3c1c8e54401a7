using Game.Idle;

namespace Game.Tests.Idle;

/// <summary>The game against the real backend. Any desync, refusal or logged error fails a test by itself.</summary>
public sealed class PlayTests : KioskGame
{
    [Fact]
    public void A_new_player_stands_in_the_first_building()
    {
        Assert.Equal((300, "Harbour Kiosk", true), (Money, Operation.GetStageTitle(), Operation.IsProbablyFirstTime()));
        Assert.Equal(
            ["Build the Moth Jar", "Moth Jar:\ncollect 3\u00A0times", "Own 15\nmachines"],
            Operation.Goals.Select(goal => goal.Name));
        Assert.Equal((null, null), Simulation.GetTopGenerator(isAutomated: true));
        Assert.Equal((Operation.Generators[0], 0), Simulation.GetTopGenerator(isAutomated: false));
    }

    [Fact]
    public void What_is_bought_and_collected_is_there_after_a_restart()
    {
        MothJar.Buy();
        MothJar.IncrementGeneratorUnit(1);
        Play(2.5);
        MothJar.Collect(1);
        Settle();
        Restart();

        Assert.Equal((300 - 100 - 132 + 20, 2), (Money, MothJar.generatorSavedData.generatorUnit));
        Assert.Equal([1, 1, 2], Operation.Goals.Select(goal => goal.progression));
    }

    [Fact]
    public void A_claim_pays_once_and_puts_up_the_next_goal()
    {
        var claims = new List<(string, string?)>();
        Simulation.Events.SubscribeEventListener<GoalClaimedEvent>(
            each => claims.Add((each.goal.goalData.id, each.newGoal?.goalData.id)));
        var goal = Stage.activeGoals[0]!;
        Stage.ClaimGoal(goal);
        Assert.True(Queue.IsIdle);

        MothJar.Buy();
        Assert.False(MothJar.MeetsAutomationUnlockRequirements());
        Stage.ClaimGoal(goal);
        Stage.ClaimGoal(goal);
        Settle();

        Assert.Equal([("idle_goal.harbour_kiosk.1.1", "idle_goal.harbour_kiosk.1.2")], claims);
        Assert.Equal("Automate the Moth Jar", Operation.Goals[0].Name);
        Assert.True(MothJar.MeetsAutomationUnlockRequirements());
    }

    [Fact]
    public void An_animation_sets_the_pace_of_a_claim()
    {
        MothJar.Buy();
        var (goal, steps) = (Stage.activeGoals[0]!, new List<Action>());
        Stage.ClaimGoalFancy(goal, steps.Add);
        Settle();
        Assert.Same(goal, Stage.activeGoals[0]);

        Assert.Equal(2, steps.Count);
        steps.ForEach(step => step());
        Assert.NotSame(goal, Stage.activeGoals[0]);
    }

    [Fact]
    public void Milestones_wait_until_they_are_claimed()
    {
        GiveGlim(10_000_000);
        MothJar.Buy();
        for (var milestone = 0; milestone < 2; milestone++)
            MothJar.IncrementGeneratorUnit(Simulation.Economy.GetMaxGeneratorUnit(MothJar, true));
        Assert.Equal((2, 2), (Operation.PendingUnitTargetRewards, Operation.Generators[0].PendingRewards));

        UnitTargetClaimResults? results = null;
        UnitTargetController.ClaimRewards(Operation, MothJar.ServerId(), claimed => results = claimed, null, null);
        Settle();

        Assert.Equal((2, "Wick"), (results!.rewardCount, results.rewards[0].Resource!.Name));
        Assert.Equal((0, 0), (Operation.PendingUnitTargetRewards, Operation.Generators[0].PendingRewards));
    }

    [Fact]
    public void The_whole_climb_can_be_played_and_begins_again()
    {
        var worst = 0.0;
        Queue.OnCurrencyDiff += difference => worst = Math.Max(worst, difference);

        new EagerPlayer(this).PlayUntil(() => Operation.rerun);

        Assert.Equal((6, 0), (Operation.currentStageIndex, worst));
        Assert.True(Operation.IsPastStage("idle_stage.harbour_kiosk"));
        Assert.False(Operation.IsPastStage(Stage.stageData.id));
    }

    [Fact]
    public void A_restart_finds_the_same_payouts_as_the_game_that_earned_them()
    {
        new EagerPlayer(this).PlayUntil(() => Operation.currentStageIndex == 1 && Operation.GetNumberOfCompletedGoals() > 10);
        Sync();
        var before = Stage.generators.Select(generator => (generator.payout, generator.speed, generator.IsAutomated())).ToList();

        Restart();

        Assert.Equal(before, Stage.generators.Select(generator => (generator.payout, generator.speed, generator.IsAutomated())));
    }

    [Fact]
    public void An_ascension_leaves_the_old_stage_behind_but_keeps_a_grant_that_arrives_meanwhile()
    {
        new EagerPlayer(this).PlayUntil(Stage.CanAscend);
        Sync();
        var oldGenerator = MothJar;
        Simulation.ClientContent.Ascend(score: 0);
        Server.Give(Platform.User.id, Operation.Archetype!.TickworkId, 7);

        // One long frame brings the answer and makes the realtime channel due, so the grant comes before the definitions.
        Host.Step(2);
        Host.Step();
        Settle();

        Assert.Equal("idle_stage.bakehouse", Stage.stageData.id);
        Assert.Null(oldGenerator.generatorState);
        Assert.Equal((Stage.stageData.startCurrencyAmount + 7, Money), (Money, Operation.ServerCurrencyAmount));
    }

    [Fact]
    public void A_nap_that_arrives_as_a_building_ends_does_not_buy_up_the_next()
    {
        new EagerPlayer(this).PlayUntil(Stage.CanAscend);
        Sync();
        Simulation.ClientContent.Ascend(score: 0);
        Server.Give(Platform.User.id, "time_skip.short_nap", 1);
        Settle();

        Assert.Equal("idle_stage.bakehouse", Stage.stageData.id);
        Assert.Equal((Stage.stageData.startCurrencyAmount, Money), (Money, Operation.ServerCurrencyAmount));
    }

    [Fact]
    public void A_nap_is_credited_once()
    {
        AutomateMothJar();
        var (before, perSecond) = (Money, Util.AutomatedPayoutPerSecond(Simulation.ClientContent));
        Give("time_skip.short_nap", 1);
        Assert.Equal(before + 3600 * perSecond, Money, tolerance: MothJar.payout);

        // Its claim is dropped with the queue, so it has to be credited anew.
        Simulation.SetContent(Operation);
        Sync();
        Restart();
        Assert.Equal(before + 3600 * perSecond, Money, tolerance: 4 * MothJar.payout);
    }

    [Fact]
    public void Screen_time_is_reported_in_minutes_and_leaves_out_the_time_minimised()
    {
        Play(10);
        Host.Minimise();
        Play(600);
        Host.Restore();
        Play(360);

        var stats = Await(Platform.Stats.GetStats("client", "private", "player", Platform.User.id));
        Assert.InRange(int.Parse(stats["screen_time_in_operation"]), 5, 6);
    }
}
