/*
 * Follows the level of one currency that can be upgraded. SetCurrencies finds it and checks that
 * the level asked for exists, Measure reads the level already reached, and each upgrade action
 * heard after that adds 1.
 */
namespace Tickwork;

/// <summary>Bring one upgradeable currency to a level.</summary>
public class GetUpgradesForSpecificCurrencyGoal(
    GetUpgradesForSpecificCurrencyGoalData data, IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus)
    : SingleCurrencyGoal<GetUpgradesForSpecificCurrencyGoalData>(data, slot, difficulty, bus)
{
    /// <summary>
    /// Null both when the currency is missing and when it cannot be upgraded.
    /// </summary>
    public virtual IUpgradeable? upgradeable => currency as IUpgradeable;

    public override double targetProgression => WithDifficulty(data.amount, upgradeable?.maxLevel ?? 0);

    protected override string MissingCurrencyMessage => $"goal initialised without ICurrency of id: {data.currencyId}";

    public override void SetCurrencies(ICurrency[] currencies)
    {
        base.SetCurrencies(currencies);
        // A missing currency is reported twice, by the base class and here.
        if (upgradeable is null)
            ReportBadData("goal initialised without an IUpgradeableCurrency that implements IUpgradeable.");
        else if (data.amount > upgradeable.maxLevel)
            ReportBadData("goal asked for upgrades beyond the IUpgradeableCurrency.maxLevel.");
    }

    /// <summary>
    /// The level counts from the start: at level 7, a target of 10 needs three more upgrades.
    /// </summary>
    protected override double? Measure() => upgradeable?.upgradeableSavedData.upgradeLevel;

    protected override void StartListening() => ListenToCurrency<UpgradeCurrencyAction>(OnPostUpgradeAction);

    protected virtual void OnPostUpgradeAction(UpgradeCurrencyAction action) => AddProgress(1);
}
