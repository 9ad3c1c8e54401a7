/*
 * Covers amounts of currency, the events that announce them, and the rewards drawn from a seed.
 * Each test sets up its own data in World and runs on both buses through the two subclasses at the
 * end. Draws are repeated over many seeds, so that a bound or an excluded entry shows up in the
 * results.
 */
namespace Tickwork.Tests;

public abstract class CurrencyTests(Bus bus) : WorldTest(bus)
{
    [Fact]
    public void Every_change_is_announced_and_debts_are_allowed()
    {
        var changes = World.Record((CurrencyChangedEvent changed) => (changed.oldValue, changed.newValue, changed.difference));

        World.Money = 4;
        World.Currencies.RemoveCurrencyAmount(World.Gold, 10);
        World.Currencies.AddCurrencyAmount(World.Gold, 10);
        // Setting the amount it already has still sends an event, with a difference of 0.
        World.Money = 4;

        Assert.Equal([(0, 4, 4), (4, -6, -10), (-6, 4, 10), (4, 4, 0)], changes);
    }

    [Fact]
    public void What_does_not_exist_is_reported()
    {
        World.AddCard("free", 0);

        // Each of these four calls adds one message to the report below. A missing thing gives
        // false or null and does not throw.
        Assert.False(World.Currencies.HasCurrencyAmount("salt", 0));
        Assert.Null(World.Currencies.GetUpgradeableCurrency(World.Gold));
        Assert.False(World.Currencies.GetUpgradeableCurrency("free")!.CanUpgrade());
        Assert.Null(World.Rewards.GetReward("medal"));

        AssertReported(
            "Currency id: salt not found",
            "Currency id: gold not found",
            "Required Amount must be greater than 0",
            "Reward id: medal not found");
    }

    [Fact]
    public void A_reward_draws_between_its_rounded_bounds_and_follows_its_seed()
    {
        // The bounds are halves that round to the even neighbour, 2.5 to 2 and 3.5 to 4. Both ends
        // can be drawn, hence 2, 3 and 4.
        World.Data.AddData(new CurrencyRewardData("purse", World.Gold, 2.5, 3.5));
        var purse = World.Rewards.GetReward("purse")!;

        var amounts = Enumerable.Range(0, 50).Select(seed => purse.CalculateRewards(seed).Single().currencyAmount).ToArray();

        Assert.Equal([2, 3, 4], amounts.Distinct().Order());
        Assert.Equal(amounts[7], purse.CalculateRewards(7).Single().currencyAmount);
    }

    [Fact]
    public void A_rarity_reward_leaves_out_locked_cards()
    {
        World.AddCard("locked");
        World.Data.AddData(new CurrencyData("gem", "rare", false));
        World.Data.AddData(new RandomRarityCurrencyRewardData("pack", "rare", 1, 1));
        var pack = World.Rewards.GetReward("pack")!;

        // A single seed could miss the locked card by luck; twenty make that unlikely.
        Assert.All(Enumerable.Range(0, 20), seed => Assert.Equal([new("gem", 1)], pack.CalculateRewards(seed)));
    }

    [Fact]
    public void A_weighted_draw_skips_gaps_and_gives_the_first_element_one_chance_more()
    {
        // The weights add up to 5, and the first element that is not null has one chance more, so
        // the one with weight 0 wins 1 draw in 6. That is about 100 of 600, and the range leaves
        // room for chance.
        Weighted?[] list = [null, new(0), new(5)];

        var firsts = Enumerable.Range(0, 600).Count(seed => list.GetRandomWeightedElement(seed) == list[1]);

        Assert.InRange(firsts, 70, 130);
    }

    public sealed class Queued() : CurrencyTests(Bus.Queued);

    public sealed class Immediate() : CurrencyTests(Bus.Immediate);

    private sealed record Weighted(int randomWeight) : IRandomWeighted;
}
