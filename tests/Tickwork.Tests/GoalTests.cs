/*
 * Plays small stages in a World and checks how goals count, fix their targets and become
 * claimable. The theory takes an id from the Goals table, builds a stage around that goal alone
 * and runs a script of six steps, comparing the progress after each with the table row. The other
 * tests set up their own goals, most of them through World.Start. The outer class is abstract:
 * Queued and Immediate inherit its tests, so they run once for each kind of bus.
 */
namespace Tickwork.Tests;

public abstract class GoalTests(Bus bus) : WorldTest(bus)
{
    // What each goal has counted after each of the six steps of the script below.
    private static readonly Dictionary<string, (IGoalData Goal, double[] Progress)> Goals = new (IGoalData, double[])[]
    {
        (new AutomateGeneratorsGoalData("automate two", null, 2), [0, 0, 1, 1, 1, 2]),
        (new AutomateSpecificGeneratorGoalData("automate a", null, "a"), [0, 0, 1, 1, 1, 1]),
        (new BuySpecificGeneratorGoalData("buy b", null, "b"), [0, 0, 0, 0, 0, 1]),
        (new CollectFromSpecificGeneratorGoalData("collect from a", null, 3, "a"), [0, 0, 0, 3, 3, 3]),
        (new GetGeneratorUnitsForAllGeneratorsGoalData("ten of all", null, 10), [0, 1, 1, 1, 1, 2]),
        (new GetGeneratorUnitsForAllGeneratorsGoalData("one of all", null, 1), [1, 1, 1, 1, 1, 2]),
        (new GetGeneratorUnitsForGeneratorsGoalData("many of one", null, 25, 1), [0, 0, 0, 0, 0, 1]),
        (new GetGeneratorUnitsForSpecificGeneratorGoalData("units of a", null, 8, "a"), [1, 8, 8, 8, 8, 8]),
        (new GetTotalGeneratorUnitsGoalData("units in all", null, 30), [1, 10, 10, 10, 10, 30]),
        (new HitGeneratorUnitTargetsGoalData("more milestones than exist", null, 10), [0, 1, 1, 1, 1, 3]),
        (new ReachCashProductionGoalData("production", null, 100), [0, 0, 25, 25, 75, 100]),
        (new CollectCurrencyGoalData("earn", null, World.Gold, 200), [0, 0, 0, 200, 200, 200]),
        (new SpendCurrencyGoalData("spend", null, World.Gold, 200), [10, 129, 200, 200, 200, 200]),
        (new CollectCurrenciesOfRarityGoalData("rare things", null, "rare", 4), [0, 0, 0, 0, 4, 4]),
        (new CollectUpgradeableCurrencyGoalData("any cards", null, "", 3, any: true), [0, 0, 0, 0, 2, 3]),
        (new GetUpgradesForSpecificCurrencyGoalData("card level", null, "card", 2), [0, 0, 0, 0, 1, 2]),
        (new UpgradeAnyCurrencyGoalData("upgrades", null, 2), [0, 0, 0, 0, 1, 2]),
    }.ToDictionary(entry => entry.Item1.id);

    private static readonly Machine Mill = new("mill");

    /// <summary>
    /// Hands out ids instead of records, so a case is a plain string and the test looks its row up
    /// in Goals.
    /// </summary>
    public static TheoryData<string> GoalIds => [.. Goals.Keys];

    [Theory, MemberData(nameof(GoalIds))]
    public void Each_type_counts_what_it_should_up_to_its_target(string id)
    {
        World.AddCard("card", 1, 1);
        Machine[] machines = [new("a") { Milestones = [10] }, new("b") { Milestones = [10, 25] }];
        World.AddContent(World.AddStage("stage", machines, [[Goals[id].Goal]]));
        World.Enter();
        var (a, b, goal) = (World.Stage.generators[0], World.Stage.generators[1], World.Stage.GetGoal(id)!);
        var card = World.Currencies.GetUpgradeableCurrency("card")!;
        // Writes the balance straight into the saved data. The "earn" row must still read 0 after
        // the first step, so this gift must not count as collected gold.
        World.Currencies.GetCurrency(World.Gold)!.currencySavedData.SetAmount(1e6);
        Action[] script =
        [
            a.Buy,
            () => a.IncrementGeneratorUnit(9),
            a.Automate,
            () => World.Pass(10),
            () => { card.Add(5); card.Remove(1); card.Upgrade(); },
            () => { b.Buy(); b.IncrementGeneratorUnit(24); b.Automate(); card.Add(1); card.Upgrade(); },
        ];

        // Zip stops at the shorter list, so a row with fewer than six numbers would silently leave
        // out the last steps.
        foreach (var (step, expected) in script.Zip(Goals[id].Progress))
        {
            step();
            Assert.Equal(expected, goal.goalSequenceSavedData.progression);
            // The last number of a row doubles as the real target: "more milestones than exist"
            // asks for 10 but can be claimed at 3, which is what a and b have together.
            Assert.Equal(expected == Goals[id].Progress[^1], goal.canClaim);
        }
        AssertReported();
    }

    [Fact]
    public void A_goal_is_silent_once_it_is_complete_or_deactivated()
    {
        World.Start(Mill, [Earn("small", 10)], [Earn("large", 1000)]);
        var progress = World.Record((GoalProgressedEvent sent) => (sent.goal.goalData.id, sent.currentProgression));

        // This takes small to its cap of 10 and large to 20. The second payment moves only large,
        // to 40, and after EndStage the third moves nothing.
        World.Money += 20;
        World.Money += 20;
        World.Content.EndStage();
        World.Money += 20;

        Assert.Equal([("small", 10), ("large", 20), ("large", 40)], progress);
    }

    [Fact]
    public void A_goal_a_hair_short_of_a_huge_target_goes_on_counting()
    {
        World.Start(Mill, [Earn("billion", 1e9)]);

        // The gap left here is one part in 1e9. A goal that took it for completion would stop
        // counting and miss the last coin.
        World.Money += 1e9 - 1;
        World.Money += 1;

        Assert.True(World.Stage.GetGoal("billion")!.canClaim);
    }

    [Fact]
    public void A_dynamic_goal_fixes_its_target_when_it_comes_up()
    {
        var minute = new DynamicCollectCurrencyGoalData("minute", null, World.Gold, 1, 60);
        var mill = World.Start(Mill, [new BuySpecificGeneratorGoalData("buy", null, "mill"), minute]);
        mill.Buy();

        // The claim brings up the next goal of the slot while the mill has one unit making 2.5
        // gold a second, so 60 seconds give 150. Worked out again with 20 units, the target would
        // be 3000.
        World.Stage.ClaimGoal(World.Stage.GetGoal("buy")!);
        World.Equip(mill, 20);

        Assert.Equal(150, World.Stage.GetGoal("minute")!.targetProgression);
    }

    [Fact]
    public void Goals_with_bad_data_are_reported_and_stop_nobody()
    {
        // One record has an amount of 0, the other names a currency that the stage lacks. The
        // first counts as complete, with no division by zero, and the second stays at 0.
        World.Start(Mill, [new ReachCashProductionGoalData()], [new SpendCurrencyGoalData("salt", null, "salt", 5)]);
        var (zero, lost) = (World.Stage.activeGoals[0]!, World.Stage.activeGoals[1]!);

        World.Money = 0;

        Assert.Equal((1, true), (zero.normalizedProgress, zero.canClaim));
        Assert.Equal(0, lost.normalizedProgress);
        AssertReported(
            "[ReachCashProductionGoal][id: ]: the amount from the goal data must be greater than 0",
            "[SpendCurrencyGoal][id: salt]: goalData.currencyId does not exist in this stage.");
    }

    /// <summary>
    /// The exception comes from constructing the record, so Earn has to be called inside the
    /// lambda.
    /// </summary>
    [Fact]
    public void A_record_refuses_a_target_of_nothing() => Assert.Equal(
        "[CollectCurrencyGoalData][id: ]: Invalid target amount for CollectCurrencyGoalData.",
        Assert.Throws<InvalidGoalDataException>(() => Earn("nothing", 0)).Message);

    private static CollectCurrencyGoalData Earn(string id, double amount) => new(id, null, World.Gold, amount);

    public sealed class Queued() : GoalTests(Bus.Queued);

    public sealed class Immediate() : GoalTests(Bus.Immediate);
}
