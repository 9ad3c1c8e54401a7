/*
 * Follows generators through buying, producing, collecting, automating and growing, with
 * World.Pass moving the time on. World.Start sets up a machine that owns nothing yet, and
 * World.Equip gives it units or automation without going through a purchase. Tests then compare
 * the money, or the events and actions that World.Record has gathered. Both buses run the shared
 * tests; the check for allocations belongs to the immediate one.
 */
namespace Tickwork.Tests;

public abstract class GeneratorTests(Bus bus) : WorldTest(bus)
{
    /// <summary>
    /// The expected numbers rest on its defaults: a cycle of 2 seconds, 5 gold per unit and cycle,
    /// and milestones that include 10, 25 and 50. Tests vary it by "with", which copies the record.
    /// </summary>
    private static readonly Machine Mill = new("mill");

    [Fact]
    public void A_bought_generator_makes_one_payout_and_waits()
    {
        var mill = World.Start(Mill);
        var states = World.Record((GeneratorStateChangedEvent changed) => changed.currentState);

        // The first unit is free, so buying works with no money.
        mill.Buy();
        World.Pass(1);
        // Halfway through the cycle this must neither pay nor disturb the progress.
        mill.Collect(1);
        Assert.Equal((0, 0.5f), (World.Money, mill.generatorState!.progress));
        // Enough time for fifty cycles, but without automation the generator stops after one and
        // waits.
        World.Pass(100);
        mill.Collect(1);

        Assert.Equal(5, World.Money);
        Assert.Equal([GeneratorStateType.Produce, GeneratorStateType.WaitToCollect, GeneratorStateType.Produce], states);
    }

    [Fact]
    public void Automating_a_waiting_generator_pays_its_cycle_exactly_once()
    {
        var mill = World.Equip(World.Start(Mill));
        World.Pass(60);
        // Exactly what the automation costs. The 5 left at the end are the payout of the cycle
        // that was waiting, and the Collect that follows adds nothing.
        World.Money = 100;

        mill.Automate();
        mill.Collect(1);

        Assert.True(mill.IsAutomated());
        Assert.Equal(5, World.Money);
    }

    [Fact]
    public void Automating_keeps_the_running_cycle()
    {
        var mill = World.Equip(World.Start(Mill));
        World.Pass(1.5);

        World.Equip(mill, automated: true);
        // 1.5 and 0.5 seconds make one full cycle. Had automation started the cycle afresh, there
        // would be no money yet.
        World.Pass(0.5);

        Assert.Equal(5, World.Money);
    }

    /// <summary>
    /// A cycle of 0.3 seconds is collected two at a time, every 0.6 seconds, while one of 2 seconds
    /// is collected singly.
    /// </summary>
    [Theory, InlineData(2, 2, 1), InlineData(0.3, 0.6, 2), InlineData(0.25, 0.5, 2), InlineData(0.035, 0.525, 14)]
    public void Short_cycles_are_collected_in_batches(double cycle, double batch, ulong cycles)
    {
        World.Equip(World.Start(Mill with { Cycle = cycle }), automated: true);
        var counts = World.Record((CollectFromGeneratorAction action) => action.count);

        // Looks just before the batch is due and again just after, which pins its moment to within
        // 0.06 seconds.
        World.Pass(batch - 0.05);
        Assert.Empty(counts);
        World.Pass(0.06);

        Assert.Equal([cycles], counts);
    }

    [Fact]
    public void The_time_away_is_paid_in_one_collection_when_the_generator_begins()
    {
        var mill = World.Equip(World.Start(Mill), automated: true);
        var counts = World.Record((CollectFromGeneratorAction action) => action.count);
        mill.End();
        // Holds 100 whole cycles of 2 seconds, which must arrive as one action with a count of
        // 100, not as 100 actions.
        World.Pass(201.4);

        mill.Begin();
        World.Pass(1);
        World.Pass(1);

        Assert.Equal([100, 1], counts);
    }

    [Fact]
    public void Units_that_pass_two_milestones_raise_the_bonus_and_hand_on_both_rewards()
    {
        var mill = World.Equip(World.Start(Mill with { Bonuses = [new ModifierData(false, "mill", "payout*", [2, 3])] }), 5);
        var hits = World.Record((GeneratorUnitTargetHitEvent hit) => (hit.previousIndex, hit.newIndex));
        // The factory hands out this one object each time, so that the test can read afterwards
        // what it granted.
        var action = new RewardedIncrement(World);
        World.Pools.AddEventToPool<IncrementGeneratorUnitAction>(() => action);
        // Pays for exactly 20 more units, so the request for 21 is refused and the one for 20
        // leaves nothing.
        World.Money = new UnitPrice(10, 1.15).OfMany(5, 20);

        mill.IncrementGeneratorUnit(21);
        mill.IncrementGeneratorUnit(20);

        // The second bonus value replaces the first: 25 units pay 5 each, times 3 and not times 2
        // times 3.
        Assert.Equal((0, 25 * 5 * 3), (World.Money, mill.payout));
        Assert.Equal([(0, 2)], hits);
        Assert.Equal("reward10 reward25", action.Granted);
    }

    [Fact]
    public void A_bonus_that_shortens_the_cycle_below_the_time_passed_ends_it()
    {
        var mill = World.Equip(World.Start(Mill with { Bonuses = [new ModifierData(true, null, "speed*", [4])] }));
        World.Pass(1);

        // Ten units reach the first milestone, and the bonus cuts the cycle from 2 seconds to 0.5.
        // The 1 second already passed is more than that, so the payout is ready at once.
        World.Equip(mill, 10);

        Assert.Equal((0.5, true), (mill.speed, mill.CanCollect()));
    }

    /// <summary>
    /// From 3 units, 40 gold buys three at 12 + 13 + 13 = 38, and 200 gold stops at the 7 that lead
    /// to milestone 10. From 10 units, 412 is just enough for all 15 up to 25. At 50 no milestone
    /// is left, so the answer is 0 whatever the reserve.
    /// </summary>
    [Theory]
    [InlineData(3, 200, 7), InlineData(3, 40, 3), InlineData(3, 11, 0)]
    [InlineData(10, 411, 14), InlineData(10, 412, 15), InlineData(50, 1e9, 0)]
    public void The_most_units_affordable_stop_at_the_next_milestone(int units, double reserve, int expected)
    {
        var mill = World.Equip(World.Start(Mill), units);
        World.Money = reserve;

        Assert.Equal(expected, World.Economy.GetMaxGeneratorUnit(mill, true));
    }

    [Fact]
    public void A_host_that_changes_the_price_changes_what_is_affordable()
    {
        var mill = World.Equip(World.Start(Mill), 3);
        World.Money = 40;

        // The next six units cost 80 at full price and so exactly 40 at half. This works only if
        // the search for the maximum asks the overridden cost method.
        Assert.Equal(6, new HalfPrice(World).GetMaxGeneratorUnit(mill, true));
    }

    [Fact]
    public void A_generator_that_needs_a_card_is_bought_once_the_card_has_the_level()
    {
        World.AddCard("key", 1);
        var mill = World.Start(Mill with { Needs = [new("key", 1)] });
        var key = World.Currencies.GetUpgradeableCurrency("key")!;
        World.Money = 11;

        // Having the card is not enough; its level rises with Upgrade, and the level is what the
        // generator asks for.
        key.Add(1);
        Assert.False(mill.CanBuy());
        key.Upgrade();

        Assert.True(mill.CanBuy());
    }

    [Fact]
    public void Requests_that_make_no_sense_are_reported()
    {
        var mill = World.Start(Mill);

        mill.IncrementGeneratorUnit(0);
        Assert.False(mill.CanIncrementGeneratorUnit(0));
        // Without any unit the cost is reported as a mistake but still worked out: the free first
        // unit plus 12 for the second.
        Assert.Equal(12, World.Economy.GetIncrementGeneratorUnitCost(2, mill, false));
        // Ending the generator clears its state, so the purchase after it is reported and not
        // carried out.
        mill.End();
        mill.Buy();

        AssertReported(
            "Attempting to increment generatorUnit by invalid value.",
            "Cannot increment generatorUnit by invalid value.",
            "Attempting to get increment progression cost when the current generator unit is 0",
            "GeneratorState is null please call Begin() on the Generator first.");
    }

    /// <summary>
    /// Zero and NaN are reported as invalid speeds. An infinite cycle is valid and merely never
    /// ends, so it stays silent.
    /// </summary>
    [Theory, InlineData(0, true), InlineData(double.NaN, true), InlineData(double.PositiveInfinity, false)]
    public void A_generator_with_an_impossible_cycle_earns_nothing_and_stops_nobody(double cycle, bool isReported)
    {
        World.AddContent(World.AddStage("stage", [new("broken") { Cycle = cycle }, Mill], []));
        World.Enter();
        foreach (var generator in World.Stage.generators)
            World.Equip(generator, automated: true);

        World.Pass(4);

        // The 10 come from the Mill alone, two cycles of 5 in 4 seconds, which shows that its
        // broken neighbour did not hold it up.
        Assert.Equal((10, 0), (World.Money, World.Stage.generators[0].payoutCurrencyPerSecond));
        Assert.Equal(isReported, World.Errors.Count > 0);
        Assert.All(World.Errors, error => Assert.IsType<InvalidGeneratorSpeedException>(error));
    }

    [Fact]
    public void Units_of_infinite_price_are_simply_too_dear()
    {
        var mill = World.Equip(World.Start(Mill with { UnitCost = double.PositiveInfinity }));
        // Even the largest finite amount is less than infinity, so the search must end at 0 and
        // report no error.
        World.Money = double.MaxValue;

        Assert.False(mill.CanIncrementGeneratorUnit(int.MaxValue));
        Assert.Equal(0, World.Economy.GetMaxGeneratorUnit(mill, true));
    }

    private sealed class HalfPrice(World world) : Economy(world.Currencies, world.Modifiers, world.Events)
    {
        public override double GetIncrementGeneratorUnitCost(int value, IGenerator generator, bool applyModifiers) =>
            base.GetIncrementGeneratorUnitCost(value, generator, applyModifiers) / 2;
    }

    public sealed class Queued() : GeneratorTests(Bus.Queued);

    public sealed class Immediate() : GeneratorTests(Bus.Immediate)
    {
        [Fact]
        public void Running_generators_allocate_nothing()
        {
            World.Equip(World.Start(Mill with { Cycle = 0.1 }), automated: true);
            // A first run lets pools and buffers fill, so that the measured one shows only what
            // steady running allocates.
            PassAMinute();

            Assert.Equal(0, Allocations.Of(PassAMinute));
        }

        private void PassAMinute()
        {
            for (var frame = 0; frame < 2000; frame++)
                World.Pass(World.TickSeconds);
        }
    }

    /// <summary>
    /// Keeps the ids of the rewards instead of granting them, so the test needs no reward data.
    /// </summary>
    private sealed class RewardedIncrement(World world)
        : IncrementGeneratorUnitAction(world.Currencies, world.Economy, world.Rewards)
    {
        public string Granted { get; private set; } = "";

        protected override void GrantRewards(string?[] rewardIds, int randomSeed) => Granted = string.Join(' ', rewardIds);
    }
}
