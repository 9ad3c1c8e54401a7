/*
 * Adds up the gains of the one currency that its base class finds by id. Other goals derive from
 * it and replace its target or its way of counting.
 */
namespace Tickwork;

/// <summary>Earn an amount of a currency. Spending takes nothing away.</summary>
public class CollectCurrencyGoal : SingleCurrencyGoal<CollectCurrencyGoalData>
{
    public CollectCurrencyGoal(
        CollectCurrencyGoalData data, IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus)
        : base(data, slot, difficulty, bus) => CheckAmount();

    protected override string MissingCurrencyMessage => $"no currency of id {data.currencyId} detected in this content.";

    protected override void StartListening() => ListenToCurrency<CurrencyChangedEvent>(HandleCurrencyChanged);

    protected virtual void HandleCurrencyChanged(CurrencyChangedEvent changed)
    {
        // Gains of 30 and 5 with a spend of 10 between them add 35.
        if (changed.difference > 0)
            AddProgress(changed.difference);
    }
}
