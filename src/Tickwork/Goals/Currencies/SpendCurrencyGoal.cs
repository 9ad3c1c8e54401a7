/*
 * Counts what leaves one currency, as the mirror of CollectCurrencyGoal.
 */
namespace Tickwork;

/// <summary>Spend an amount of a currency.</summary>
public class SpendCurrencyGoal(
    SpendCurrencyGoalData data, IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus)
    : SingleCurrencyGoal<SpendCurrencyGoalData>(data, slot, difficulty, bus)
{
    protected override string MissingCurrencyMessage => "goalData.currencyId does not exist in this stage.";

    protected override void StartListening() => ListenToCurrency<CurrencyChangedEvent>(HandleCurrencyChanged);

    protected virtual void HandleCurrencyChanged(CurrencyChangedEvent changed)
    {
        // Spending arrives as a negative difference, so -25 adds 25; gains are ignored and do not
        // undo progress.
        if (changed.difference < 0)
            AddProgress(-changed.difference);
    }
}
