/*
 * Pins down the arithmetic behind prices, sums and milestones with plain numbers, without a game
 * world. The other tests' amounts of money build on the same price curve.
 */
namespace Tickwork.Tests;

public sealed class ArithmeticTests
{
    private static readonly UnitPrice Price = new(10, 1.15);

    [Fact]
    public void Each_unit_is_rounded_up_by_itself()
    {
        Assert.Equal([0, 12, 12, 12, 13, 13, 14, 14, 14, 15, 16, 17], Enumerable.Range(0, 12).Select(Price.OfNext));
        // 135 is the sum of the rounded prices at positions 1 to 10 above; the estimate comes out
        // lower.
        Assert.Equal((135, 131), (Price.OfMany(1, 10), Price.Estimate(1, 10)));
    }

    [Fact]
    public void Buy_max_never_offers_what_the_player_cannot_pay()
    {
        var cheap = new UnitPrice(1, 1.07);

        for (var reserve = 0; reserve < 200; reserve++)
            Assert.InRange(cheap.OfMany(1, cheap.BuyMax(1, reserve, 0, 50)), 0, reserve);
        // 49 more bring the one unit owned to the limit of 50.
        Assert.Equal(49, cheap.BuyMax(1, 200, 0, 50));
        // Three units at 12 cost exactly 36; the next would cost 13.
        Assert.Equal(3, Price.BuyMax(1, 36, 0, 10));
    }

    [Fact]
    public void A_compensated_sum_keeps_what_plain_addition_drops()
    {
        // Near 1e15 neighbouring doubles lie 0.125 apart, so adding 0.001 plainly would round back
        // to the same number each time.
        var sum = new CompensatedSum(1e15);

        for (var i = 0; i < 1_000_000; i++)
            sum = sum.Plus(0.001);

        Assert.Equal(1e15 + 1000, sum.Value, 0.125);
    }

    /// <summary>
    /// The last case shows that a level once reached is kept: 5 units are below the first
    /// milestone, yet level 2 stays.
    /// </summary>
    [Theory, InlineData(0, 9, 0), InlineData(0, 10, 1), InlineData(0, 49, 2), InlineData(1, 99, 3), InlineData(2, 5, 2)]
    public void Milestones_are_counted_on_from_the_level_reached(int level, int units, int expected) =>
        Assert.Equal(expected, Milestones.Level([10, 25, 50], level, units));

    /// <summary>
    /// 30 units are 5 of the 25 steps from 25 to 50, hence 0.2. With no next milestone the span is
    /// zero, and the result is 0 instead of a division by it.
    /// </summary>
    [Theory, InlineData(30, 25, 50, 0.2f), InlineData(60, 50, 50, 0)]
    public void Progress_runs_from_one_milestone_to_the_next(int units, int current, int next, float expected) =>
        Assert.Equal(expected, new GeneratorUnitTargetProgression(current, next, units).ProgressionPercent);
}
