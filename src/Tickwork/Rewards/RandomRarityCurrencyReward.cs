namespace Tickwork;

/// <summary>A random amount of a random currency of one rarity. The candidates are settled at the first use.</summary>
public class RandomRarityCurrencyReward(RandomRarityCurrencyRewardData data, ICurrencyManager currencyManager) : IReward
{
    private ICurrency[]? _validatedCurrencies;

    public virtual IRewardData rewardData => data;

    /// <summary>Whether it may give a collectible that the player has never had.</summary>
    public virtual bool allowLocked { get; protected set; }

    public virtual void Load(bool allowLocked) => this.allowLocked = allowLocked;

    public virtual bool CanClaim() => GetValidCurrencies().Length > 0;

    public virtual CurrencyAmount[] CalculateRewards(int randomSeed)
    {
        var random = new Random(randomSeed);
        var candidates = GetValidCurrencies();
        var currency = candidates[random.Next(candidates.Length)];
        return [new(currency.currencyData.id, data.DrawAmount(random))];
    }

    protected virtual ICurrency[] GetValidCurrencies() =>
        _validatedCurrencies ??= [.. currencyManager.GetAllCurrenciesOfRarity(data.rarityId).Where(CanGrant)];

    protected virtual bool CanGrant(ICurrency currency) =>
        allowLocked || currency is not IUpgradeableCurrency { isUnlocked: false };
}
