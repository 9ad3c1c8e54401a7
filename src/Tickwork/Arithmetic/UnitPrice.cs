namespace Tickwork;

/// <summary>
/// The price of a generator's units. Client and server both charge through this type: the order of its operations
/// is part of the protocol, since another order rounds differently.
/// </summary>
public readonly record struct UnitPrice(double BaseCost, double RampingCoefficient)
{
    public static UnitPrice For(IGeneratorBalanceData balance) => new(balance.baseGeneratorUnitCost, balance.rampingCoefficient);

    /// <summary>The whole-number price of one more unit. The very first is 0 here: it has a price of its own.</summary>
    public double OfNext(int owned) => owned <= 0
        ? 0
        : Math.Ceiling((RampingCoefficient - 1) * (Math.Pow(RampingCoefficient, owned - 1) * BaseCost) + BaseCost);

    /// <summary>The price of <paramref name="count"/> more units, each rounded up by itself.</summary>
    public double OfMany(int owned, int count)
    {
        double sum = 0;
        for (var i = 0; i < count && double.IsFinite(sum); i++)
            sum += OfNext(owned + i);
        return sum;
    }

    /// <summary><see cref="OfMany"/> in closed form. It misses the rounding of each unit, so it can be too low.</summary>
    public double Estimate(int owned, int count) => Math.Ceiling(
        BaseCost * count
        + BaseCost * (Math.Pow(RampingCoefficient, owned + count - 1) - Math.Pow(RampingCoefficient, owned - 1)));

    /// <summary>How many more units <paramref name="reserve"/> pays for, at most <paramref name="cap"/>.</summary>
    public int Affordable(int owned, double reserve, int cap)
    {
        double sum = 0;
        for (var i = 0; i < cap; i++)
        {
            sum += OfNext(owned + i);
            if (!(sum <= reserve))
                return i;
        }
        return cap;
    }

    /// <summary>What "buy max" buys: up to the next milestone if the reserve is enough, else what it pays for.</summary>
    /// <param name="owned">The units held now.</param>
    /// <param name="reserve">The money at hand.</param>
    /// <param name="previousMilestone">The units of the milestone last reached; 0 before the first.</param>
    /// <param name="nextMilestone">The units of the milestone ahead.</param>
    public int BuyMax(int owned, double reserve, int previousMilestone, int nextMilestone)
    {
        var distance = nextMilestone - owned;

        // For cheap units the estimate can promise more than the reserve pays for, so the real prices have the last word.
        var cap = reserve > Estimate(owned, distance + 1) ? distance : nextMilestone - previousMilestone;
        return Affordable(owned, reserve, cap);
    }
}
