namespace Tickwork;

/// <summary>What a goal, a milestone or an ascension gives.</summary>
public interface IReward
{
    IRewardData rewardData { get; }

    bool CanClaim();

    /// <summary>The amounts that this seed yields, always the same. Needs <see cref="CanClaim"/>.</summary>
    CurrencyAmount[] CalculateRewards(int randomSeed);
}
