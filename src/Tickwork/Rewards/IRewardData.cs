namespace Tickwork;

/// <summary>The static record of a reward.</summary>
public interface IRewardData : IStaticData
{
    IReward CreateReward(ICurrencyManager currencyManager, IRewardManager rewardManager, IActionManager actionManager);
}
