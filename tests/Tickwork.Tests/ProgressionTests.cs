/*
 * Follows a player through whole contents: entering stages, claiming goals, ascending and
 * collecting ascension rewards. The tests author stages and goals first, then call World.Enter,
 * since that is what makes World.Stage available, and record events to see what was announced and
 * in which order. The long test lets PlayOneTurn act as the player once a second until no stage is
 * left. The rest each set up one rule in a small content. Queued and Immediate run them all on
 * either bus.
 */
namespace Tickwork.Tests;

public abstract class ProgressionTests(Bus bus) : WorldTest(bus)
{
    private static readonly Machine Mill = new("mill");

    [Fact]
    public void A_scripted_player_climbs_an_operation_of_three_stages()
    {
        Machine[] machines = [Tier("well", 1), Tier("mill", 8), Tier("forge", 60)];
        // AddStage adds the machines of earlier stages again. The data store keeps the first
        // record of an id, so the repeats change nothing.
        World.AddContent(
            World.AddStage("yard", machines[..1],
            [
                [Buy("well"), new GetGeneratorUnitsForSpecificGeneratorGoalData("ten wells", null, 10, "well")],
                [new CollectFromSpecificGeneratorGoalData("draw water", null, 5, "well")],
            ]),
            World.AddStage("street", machines[..2],
            [
                [Buy("mill"), new AutomateGeneratorsGoalData("hands off", null, 2)],
                [new SpendCurrencyGoalData("invest", null, World.Gold, 2000)],
                [new HitGeneratorUnitTargetsGoalData("grow", null, 1)],
            ]),
            World.AddStage("town", machines,
            [
                [Buy("forge"), new DynamicCollectCurrencyGoalData("a good minute", null, World.Gold, 1, 60)],
                [new GetGeneratorUnitsForAllGeneratorsGoalData("all at 25", null, 25)],
                [new ReachCashProductionGoalData("boom", null, 10_000)],
            ]));
        var ascended = World.Record((AscendAction action) => action.ascendedStageId);
        var claims = World.Record((ClaimGoalAction action) => action.goal.goalData.id);
        World.Enter();

        // Plays at most 3600 seconds. The current stage turns null after the last ascension, which
        // ends the loop early.
        for (var second = 0; second < 3600 && World.Content.currentStage is not null; second++)
        {
            World.Pass(1);
            PlayOneTurn();
        }

        Assert.Equal(["yard", "street", "town"], ascended);
        // The stages have 3 + 4 + 4 goals. They are told apart by id, so an id must not repeat
        // between stages.
        Assert.Equal(11, claims.Distinct().Count());
        Assert.Equal(-1, World.Content.contentSavedData.currentStageIndex);
        Assert.NotNull(World.Loader.LoadContent(World.ContentId));
        Assert.Empty(World.Log.Lines);
        AssertReported();
    }

    [Fact]
    public void Start_money_is_given_the_first_time_only()
    {
        var wasNew = World.Record((StageBeganEvent began) => began.wasNew);
        World.Data.AddData(new ContentData(
            World.ContentId, [new([new(0, World.AddStage("stage", [Mill], []))])], default, [new("gem", 3)]));
        World.Data.AddData(new CurrencyData("gem", null, true));
        World.Money = 1200;

        World.Enter();
        // The 10 gold of the stage replace the 1200 that the player brought.
        Assert.Equal(10, World.Money);
        World.Money = 77;
        // This leaves the stage without ascending, so the next Enter resumes it: the 77 gold stay
        // and the 3 gems are not given again.
        World.Content.EndStage();
        World.Enter();

        Assert.Equal((77, 3), (World.Money, World.Currencies.GetCurrencyAmount("gem")));
        Assert.Equal([true, false], wasNew);
    }

    [Fact]
    public void Ascension_is_announced_by_the_claim_that_allows_it_and_by_no_other()
    {
        World.AddContent(World.AddStage("stage", [Mill], [[Buy("mill", "1"), Buy("mill", "2"), Buy("mill", "3")]], required: 2));
        World.Enter();
        var announced = World.Record((AscensionAvailableEvent available) => available.stage.activeGoals[0]!.goalData.id);
        // The mill is not bought yet, so this claim has to be refused and must not count towards
        // the required 2.
        World.Stage.ClaimGoal(World.Stage.activeGoals[0]!);
        Assert.False(World.Ascend());
        World.Stage.generators[0].Buy();

        // The slot turns null after its last goal. A refused claim would leave the goal in place
        // and keep this loop running forever.
        while (World.Stage.activeGoals[0] is { } goal)
            World.Stage.ClaimGoal(goal);

        // The second claim meets the required 2, and by then the slot already shows goal 3.
        // Claiming that one announces nothing more.
        Assert.Equal(["3"], announced);
        Assert.True(World.Content.CanAscend());
    }

    [Fact]
    public void A_goal_claimed_twice_from_a_listener_counts_once()
    {
        var spend = new SpendCurrencyGoalData("spend", null, World.Gold, 10);
        World.Start(Mill, [spend, new GetTotalGeneratorUnitsGoalData("units", null, 10)]).Buy();
        var goal = World.Stage.GetGoal("spend")!;

        World.WhileBusy(() =>
        {
            World.Stage.ClaimGoal(goal);
            World.Stage.ClaimGoal(goal);
        });
        // Ten units complete the goal that has taken over the slot. A further claim with the old
        // goal must not be taken for a claim on the new one.
        World.Equip(World.Stage.generators[0], 10);
        World.Stage.ClaimGoal(goal);

        Assert.Equal(1, World.Stage.stageSavedData.GetNumberOfCompletedGoals());
        Assert.Equal("units", World.Stage.activeGoals[0]!.goalData.id);
    }

    [Fact]
    public void A_listener_may_ascend_on_hearing_of_the_last_claim()
    {
        World.AddContent(World.AddStage("stage", [Mill], [[Buy("mill")]]));
        World.Enter();
        World.Stage.generators[0].Buy();
        // The listener ends the only stage in answer to its own last claim, so claiming must cope
        // with the stage being gone.
        World.Events.SubscribeEventListener<ClaimGoalAction>(_ => World.Content.Ascend());

        World.Stage.ClaimGoal(World.Stage.activeGoals[0]!);

        Assert.Null(World.Content.currentStage);
        AssertReported();
    }

    /// <summary>
    /// 150 passes the thresholds 0 and 100 but not 200, 200 just reaches the last one, and -1 stays
    /// below them all.
    /// </summary>
    [Theory, InlineData(-1, ""), InlineData(150, "silver"), InlineData(200, "gold")]
    public void An_ascension_earns_the_last_group_that_its_power_reaches(double power, string expected)
    {
        World.Data.AddData(new AscensionPowerModifierCategoryData("power+", 0, "+"));
        AscensionRewardGroup[] groups = [new(0, ["tin"]), new(100, ["silver"]), new(200, ["gold"])];
        World.Data.AddData(new AscensionRewardData("medals", false, groups));
        World.Data.AddData(new BoostData("fame", [new ModifierData(false, "stage", "power+", [power])], false));
        World.AddContent(World.AddStage("stage", [Mill], [], rewardId: "medals"));
        World.Enter();
        World.Loader.LoadBoosts().Single().Activate();
        var action = new RewardedAscension(World);
        // Makes the pool hand out the prepared action, so that Ascend runs it and the test can
        // read Granted afterwards.
        World.Pools.AddEventToPool<AscendAction>(() => action);

        World.Ascend();

        Assert.Equal(expected, action.Granted);
    }

    [Fact]
    public void Missing_records_are_left_out_and_a_missing_reward_keeps_the_stage()
    {
        // There are no records for x, y and z, which stand for a generator, a goal and the reward,
        // hence three errors. No goal is required, so only the missing reward holds the ascension
        // back.
        World.Data.AddData(new StageData("stage", 10, World.Gold, [new("x", "x", "x"), World.Add(Mill)], [new(["y"])], 0, "z"));
        World.AddContent("stage");
        World.Enter();
        var mill = World.Equip(Assert.Single(World.Stage.generators));

        World.Ascend();

        Assert.Null(Assert.Single(World.Stage.activeGoals));
        Assert.True(mill.generatorSavedData.isPurchased);
        Assert.Equal(3, World.Errors.OfType<DataNotFoundException>().Count());
    }

    [Fact]
    public void A_looping_content_picks_later_stages_in_later_rounds()
    {
        foreach (var id in "abcx")
            World.Data.AddData(new StageData($"{id}"));
        // The number before a stage id is the round from which it is picked. The first position
        // gives a in round 0, b in rounds 1 and 2 and c in round 3. The second has only x, marked
        // 2, which is played in the earlier rounds as well.
        StageSequenceData[] positions = [new([new(0, "a"), new(1, "b"), new(3, "c")]), new([new(2, "x")])];
        World.Data.AddData(new ContentData(World.ContentId, positions, StagePlaythroughStyle.LoopingSequential, []));
        var begun = World.Record((StageBeganEvent began) => began.stage.stageData.id);

        World.Enter();
        for (var i = 0; i < 7; i++)
            World.Ascend();

        Assert.Equal("axbxbxcx", string.Concat(begun));
    }

    /// <summary>
    /// Goals that buy the same generator in one world need ids of their own, because a repeated id
    /// would lead back to the first record.
    /// </summary>
    private static BuySpecificGeneratorGoalData Buy(string generatorId, string? id = null) =>
        new(id ?? $"buy {generatorId}", null, generatorId);

    /// <summary>
    /// At scale 1 the price equals the 10 gold that a stage starts with, so the player can afford a
    /// first purchase. Costs and payout grow by the same factor: at 60 they are 600 to buy and 300
    /// to earn.
    /// </summary>
    private static Machine Tier(string id, double scale) => new(id)
    {
        Price = 10 * scale,
        AutomationPrice = 100 * scale,
        UnitCost = 10 * scale,
        Payout = 5 * scale,
        Bonuses = [new ModifierData(false, id, "payout*", [2, 4, 8]), new ModifierData(false, id, "speed*", [1, 2, 8])],
    };

    private void PlayOneTurn()
    {
        // Going backwards gives the dearer generators first pick of the money.
        foreach (var generator in World.Stage.generators.Reverse())
        {
            generator.Collect(1);
            generator.Buy();
            generator.Automate();
            if (generator.generatorSavedData.isPurchased
                && World.Economy.GetMaxGeneratorUnit(generator, true) is > 0 and var units)
                generator.IncrementGeneratorUnit(units);
        }

        // A slot that has run out of goals holds null, which OfType leaves out.
        foreach (var goal in World.Stage.activeGoals.OfType<IGoal>())
            World.Stage.ClaimGoal(goal);
        // Ascending comes last because it replaces World.Stage, or leaves none after the final
        // stage.
        if (World.Content.CanAscend())
            World.Ascend();
    }

    public sealed class Queued() : ProgressionTests(Bus.Queued);

    public sealed class Immediate() : ProgressionTests(Bus.Immediate);

    private sealed class RewardedAscension(World world)
        : AscendAction(world.Loader, world.Data, world.Rewards, world.Economy, world.Currencies)
    {
        public string? Granted { get; private set; }

        /// <summary>
        /// The base method is not called, so nothing is granted and the reward ids need no records.
        /// </summary>
        protected override void GrantRewards(string?[] rewardIds, int randomSeed) => Granted = string.Join(' ', rewardIds);
    }
}
