/*
 * Counts upgrades of any currency in the stage. SetCurrencies keeps those that can be upgraded,
 * Measure credits upgrades that can no longer be made, and each upgrade action adds 1.
 */
namespace Tickwork;

/// <summary>Make a number of upgrades. Those that no currency has left to give count as done.</summary>
public class UpgradeAnyCurrencyGoal(
    UpgradeAnyCurrencyGoalData data, IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus)
    : GoalBase<UpgradeAnyCurrencyGoalData>(data, slot, difficulty, bus), ICurrencyGoal
{
    private IUpgradeableCurrency[] _upgradeableCurrencies = [];

    public virtual void SetCurrencies(ICurrency[] currencies)
    {
        _upgradeableCurrencies = [.. currencies.OfType<IUpgradeableCurrency>()];
        if (_upgradeableCurrencies.Length == 0)
            ReportBadData("goal asked for upgrades but there is no IUpgradeableCurrency in the stage.");
        // The sum is 0 with no such currency, so a positive amount is then reported a second time.
        if (data.amount > _upgradeableCurrencies.Sum(currency => currency.maxLevel))
            ReportBadData("goal asked for upgrades beyond all IUpgradeableCurrency's available upgrades.");
    }

    protected override double? Measure()
    {
        // The floor of 0 stops a currency above its maximum from hiding upgrades left on another.
        var remaining = _upgradeableCurrencies.Sum(currency => Math.Max(0, currency.maxLevel - currency.currentLevel));
        // With 10 asked and 4 left, 6 count as done; saved progress of 8 would stand, as it is
        // higher.
        return Math.Max(data.amount - remaining, goalSequenceSavedData.progression);
    }

    protected override void StartListening() => Listen<UpgradeCurrencyAction>(OnPostUpgradeAction);

    protected virtual void OnPostUpgradeAction(UpgradeCurrencyAction action) => AddProgress(1);
}
