/*
 * Carries out an upgrade as an action on the bus, which listeners for modifier index changes
 * receive too. Load must come before Do, as it sets the currency and the indexes.
 */
namespace Tickwork;

/// <summary>Pays for the next level of an upgradeable currency and raises it.</summary>
public class UpgradeCurrencyAction(ICurrencyManager currencyManager) : ModifierIndexChangedEvent, IAction
{
    public override Type[] dispatchAs { get; } = [typeof(UpgradeCurrencyAction), typeof(ModifierIndexChangedEvent)];
    public virtual IUpgradeableCurrency upgradeableCurrency { get; protected set; } = null!;

    public virtual void Load(IUpgradeableCurrency upgradeableCurrency)
    {
        modifier = this.upgradeableCurrency = upgradeableCurrency;
        previousIndex = upgradeableCurrency.upgradeableSavedData.upgradeLevel;
        // A currency at level 2 announces a change from index 2 to 3.
        newIndex = previousIndex + 1;
    }

    public virtual void Do()
    {
        // Paying comes first: the price is looked up by the current level, and a missing price
        // throws before anything is removed or raised.
        PayForUpgrade();
        Upgrade();
    }

    public override void OnReturnToPool()
    {
        base.OnReturnToPool();
        upgradeableCurrency = null!;
    }

    protected virtual void PayForUpgrade()
    {
        var price = upgradeableCurrency.GetLevelUpgradeData(upgradeableCurrency.upgradeableSavedData.upgradeLevel)
            ?? throw new UpgradeException($"{upgradeableCurrency.upgradeableId} is at its highest level already.");
        foreach (var requirement in price.upgradeRequirements)
            currencyManager.RemoveCurrencyAmount(requirement.requirementId, requirement.requiredAmount);
    }

    protected virtual void Upgrade() => upgradeableCurrency.upgradeableSavedData.Upgrade();
}
