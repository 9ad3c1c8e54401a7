/*
 * Counts earnings of every currency whose rarity matches the record's. It listens to all currency
 * changes and filters them itself, since no single currency can be named as the source.
 */
namespace Tickwork;

/// <summary>Earn an amount of any currencies of one rarity.</summary>
public class CollectCurrenciesOfRarityGoal : GoalBase<CollectCurrenciesOfRarityGoalData>, ICurrencyGoal
{
    public CollectCurrenciesOfRarityGoal(
        CollectCurrenciesOfRarityGoalData data, IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus)
        : base(data, slot, difficulty, bus) => CheckAmount();

    public virtual void SetCurrencies(ICurrency[] currencies)
    {
        // Only checks that the goal can be met; the array is not kept.
        if (!currencies.Any(Counts))
            ReportBadData($"no currency of rarity {data.rarityId} detected in this content.");
    }

    protected override void StartListening() => Listen<CurrencyChangedEvent>(HandleCurrencyAmountChanged);

    protected virtual void HandleCurrencyAmountChanged(CurrencyChangedEvent changed)
    {
        // A gain of 50 followed by a spend of 20 adds 50.
        if (Counts(changed.currency) && changed.difference > 0)
            AddProgress(changed.difference);
    }

    private bool Counts(ICurrency currency) => currency.currencyData.rarityId == data.rarityId;
}
