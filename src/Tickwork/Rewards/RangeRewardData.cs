namespace Tickwork;

/// <summary>A reward of a whole number between two bounds, which are rounded to the nearest, halves to the even.</summary>
public abstract class RangeRewardData(string id, double min, double max) : IRangeRewardData
{
    public virtual string id { get; } = id;
    public virtual double min { get; } = min;
    public virtual double max { get; } = max;
    public virtual bool isContentSpecific => false;

    public abstract IReward CreateReward(
        ICurrencyManager currencyManager, IRewardManager rewardManager, IActionManager actionManager);

    internal long DrawAmount(Random random) => random.NextInt64((long)Math.Round(min), (long)Math.Round(max) + 1);
}
