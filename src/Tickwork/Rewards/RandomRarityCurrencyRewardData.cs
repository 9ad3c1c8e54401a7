/*
 * Describes a reward by rarity instead of by currency, and creates the reward that picks both
 * currency and amount.
 */
namespace Tickwork;

/// <summary>The record of a <see cref="RandomRarityCurrencyReward"/>.</summary>
public class RandomRarityCurrencyRewardData(string id, string rarityId, double min, double max) : RangeRewardData(id, min, max)
{
    public RandomRarityCurrencyRewardData() : this("", "", 0, 0) { }

    public RandomRarityCurrencyRewardData(RandomRarityCurrencyRewardData other)
        : this(FreshId.Next(), other.rarityId, other.min, other.max) { }

    public virtual string rarityId { get; } = rarityId;

    /// <summary>
    /// The currency manager is passed on because the candidates are looked up later, when the
    /// reward is first checked or calculated.
    /// </summary>
    public override IReward CreateReward(
        ICurrencyManager currencyManager, IRewardManager rewardManager, IActionManager actionManager) =>
        new RandomRarityCurrencyReward(this, currencyManager);
}
