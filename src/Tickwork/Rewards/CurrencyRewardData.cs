/*
 * Describes a reward in one fixed currency and creates the reward that draws its amount within the
 * inherited bounds.
 */
namespace Tickwork;

/// <summary>The record of a <see cref="CurrencyReward"/>.</summary>
public class CurrencyRewardData(string id, string currencyId, double min, double max) : RangeRewardData(id, min, max)
{
    public CurrencyRewardData() : this("", "", 0, 0) { }

    /// <summary>
    /// Takes a new id because RewardManager keeps only the first reward under each id.
    /// </summary>
    public CurrencyRewardData(CurrencyRewardData other) : this(FreshId.Next(), other.currencyId, other.min, other.max) { }

    public virtual string currencyId { get; } = currencyId;

    public override IReward CreateReward(
        ICurrencyManager currencyManager, IRewardManager rewardManager, IActionManager actionManager) =>
        new CurrencyReward(this);
}
