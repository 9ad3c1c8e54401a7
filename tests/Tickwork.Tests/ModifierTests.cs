/*
 * Checks how modifier lines from boosts and cards change a generator's payout and cycle, and how
 * long timed boosts last. Most tests start a one-generator stage, use Equip to give it a unit and
 * empty the purse, then switch lines on and read the payout. SwitchOn activates a boost made by
 * hand, while TimedBoost loads one through the World's data. The nested classes repeat the tests
 * on both kinds of bus.
 */
namespace Tickwork.Tests;

public abstract class ModifierTests(Bus bus) : WorldTest(bus)
{
    private static readonly Machine Mill = new("mill") { Payout = 10 };

    /// <summary>
    /// With a payout of 10, plus before times gives (10 + 5) * 2 = 30, and times before plus gives
    /// 10 * 2 + 5 = 25. On equal priorities times goes first because it is switched on later, hence
    /// 25 again.
    /// </summary>
    [Theory, InlineData(1, 2, 30), InlineData(2, 1, 25), InlineData(1, 1, 25)]
    public void Lines_apply_by_priority_and_the_later_first_among_equals(int plusPriority, int timesPriority, double expected)
    {
        var mill = World.Equip(World.Start(Mill));
        World.Data.AddData(new GeneratorPayoutModifierCategoryData("plus", plusPriority, "+"));
        World.Data.AddData(new GeneratorPayoutModifierCategoryData("times", timesPriority, "*"));

        SwitchOn(new ModifierData(false, "mill", "plus", [5]));
        SwitchOn(new ModifierData(true, null, "times", [2]));

        Assert.Equal(expected, mill.payout);
        Assert.Equal(expected, ModifierMath.ModifyValue(10, [new(plusPriority, "+", 5), new(timesPriority, "*", 2)]));
    }

    [Fact]
    public void A_bad_line_is_reported_and_skipped_alone()
    {
        var mill = World.Equip(World.Start(Mill));
        World.Data.AddData(new GeneratorPayoutModifierCategoryData("minus", 0, "-"));

        // The bad lines carry 100 or no amount, so one that slipped through would not leave the
        // payout at 10 * 2 = 20.
        SwitchOn(
            new ModifierData(false, "ghost", "payout*", [100]),
            new ModifierData(false, "mill", "unheard of", [100]),
            new ModifierData(false, "mill", "minus", [100]),
            new ModifierData(false, "mill", "payout+", []),
            new ModifierData(false, "mill", "payout*", [2]));

        Assert.Equal(20, mill.payout);
        AssertReported(
            "Data id: unheard of not found",
            "The IModifierData has affectAll[False] and the modifiableId [ghost] is not found in the modifierCache. " +
                "Recheck the IModifierData",
            "Invalid symbol [-] found for the ModifierCategoryData minus.",
            "A modifier line with 0 amounts has none at index 0.");
    }

    [Fact]
    public void Lines_take_effect_when_their_generator_arrives_late()
    {
        SwitchOn(new ModifierData(false, "mill", "payout+", [1]));
        SwitchOn(new ModifierData(true, null, "payout*", [2]));

        var mill = World.Loader.LoadGenerators([World.Add(Mill)])[0];

        // The mill has not been bought, so its own part is 0 and the result is (0 + 1) * 2 = 2.
        Assert.Equal(2, World.Economy.GetPayout(mill, true));
        Assert.Single(World.Modifiers.GetModifiersAffectingModifiable("mill")!);
        Assert.Equal(2, World.Modifiers.GetModifiersAffectingModifiable<GeneratorPayoutModifierCategoryData>("mill").Length);
    }

    [Fact]
    public void A_shared_line_counts_once_and_a_new_content_forgets_everybody()
    {
        var mill = World.Equip(World.Start(Mill));
        var line = new ModifierData(true, null, "payout*", [2]);

        SwitchOn(line);
        // The same line arrives through two separate boosts; counted twice it would give 40.
        SwitchOn(line);
        Assert.Equal(20, mill.payout);
        World.Content.Load();

        Assert.Empty(World.Modifiers.GetAllModifiersOfType<IModifier>());
    }

    [Fact]
    public void No_bonus_makes_a_cycle_shorter_than_the_floor()
    {
        var mill = World.Start(Mill);
        World.Data.AddData(new GeneratorSpeedModifierCategoryData("speed+", 0, "+") { Log = World.Log });

        SwitchOn(new ModifierData(true, null, "speed+", [12]));

        // The speed is the length of a cycle, so a bonus lowers it and MIN_DURATION stops the
        // fall.
        Assert.Equal(GeneratorBalanceData.MIN_DURATION, mill.speed);
        Assert.Equal(mill.speed, ModifierMath.ModifyCycle(2, [new(0, "+", 12)]));
        Assert.Single(World.Log.Lines);
    }

    [Fact]
    public void A_card_applies_once_it_is_owned_and_at_its_last_amount_beyond_the_end()
    {
        World.AddCard("card", 100, 100);
        var mill = World.Equip(World.Start(Mill));
        var card = World.Currencies.GetUpgradeableCurrency("card")!;
        Assert.Equal(10, mill.payout);

        // Adding nothing still makes the card owned, which brings in its first amount, 2. The
        // extra argument 1 below looks one amount ahead, to 3, without an upgrade.
        card.Add(0);
        Assert.Equal((20, 30), (World.Economy.GetPayout(mill, true), World.Economy.GetPayout(mill, true, 1)));
        // Two upgrades at 100 leave 150, and the third takes nothing. Level 2 lies past the end of
        // [2, 3], so the last amount holds: 10 * 3 = 30.
        World.Money = 350;
        for (var i = 0; i < 3; i++)
            card.Upgrade();

        Assert.Equal((2, true, 150, 30), (card.currentLevel, card.isMaxLevel, World.Money, mill.payout));
    }

    [Fact]
    public void A_timed_boost_is_extended_up_to_its_cap_and_runs_out()
    {
        var boost = TimedBoost(duration: 60, max: 100);
        var totals = World.Record((IncrementTimedBoostAction action) => action.totalDuration);

        World.WhileBusy(boost.IncrementDuration);
        World.Pass(30);
        // 30 seconds are left here. This call makes them 90; the next would make 150, but the cap
        // of 100 limits the time still left. The total is then 30 + 100 = 130, and the boost ends
        // after 99 + 1 more seconds.
        boost.IncrementDuration();
        boost.IncrementDuration();
        World.Pass(99);
        Assert.True(boost.canBeApplied);
        World.Pass(1);

        Assert.Equal([60, 120, 130], totals);
        Assert.False(boost.canBeApplied);
    }

    [Fact]
    public void A_speed_boost_that_ends_in_the_tick_of_a_collection_does_not_pay_it_twice()
    {
        World.Equip(World.Start(Mill), automated: true);
        TimedBoost(duration: 10, max: 10).IncrementDuration();
        var collections = World.Record((CollectFromGeneratorAction action) => action.count);

        World.Pass(10);

        Assert.Single(collections);
    }

    /// <summary>
    /// Single throws unless the world holds exactly one boost, so a test should call this once and
    /// add no other boost data.
    /// </summary>
    private TimedBoost TimedBoost(int duration, int max)
    {
        World.Data.AddData(new TimedBoostData("rush", [new ModifierData(true, null, "speed*", [2])], false, duration, max));
        return (TimedBoost)World.Loader.LoadBoosts().Single();
    }

    /// <summary>
    /// The boost is not added to World.Data and has saved data of its own, so the lines of several
    /// calls can be active side by side.
    /// </summary>
    private void SwitchOn(params IModifierData[] lines) =>
        new Boost(new BoostData("", lines, false), new BoostSavedData(), World.Modifiers, World.Events).Activate();

    public sealed class Queued() : ModifierTests(Bus.Queued);

    public sealed class Immediate() : ModifierTests(Bus.Immediate);
}
