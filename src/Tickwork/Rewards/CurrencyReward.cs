/*
 * Draws a whole amount of one currency from a generator seeded by the caller, so a seed repeats
 * its result.
 */
namespace Tickwork;

/// <summary>A random amount of one currency.</summary>
public class CurrencyReward(CurrencyRewardData data) : IReward
{
    public virtual IRewardData rewardData => data;

    public virtual bool CanClaim() => true;

    public virtual CurrencyAmount[] CalculateRewards(int randomSeed) =>
        [new(data.currencyId, data.DrawAmount(new Random(randomSeed)))];
}
