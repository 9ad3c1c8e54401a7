/*
 * Joins amount, level and bonus in one object, all read from the same saved record. CanUpgrade
 * compares the current level's price with the amounts in the currency manager. Upgrade only queues
 * an UpgradeCurrencyAction; the payment and the new level come when that action is done.
 */
namespace Tickwork;

/// <summary>A currency with a level. It registers as a modifier when it is built and applies once it is unlocked.</summary>
public class UpgradeableCurrency : Currency, IUpgradeableCurrency
{
    private readonly IUpgradeableCurrencyData _data;
    private readonly IUpgradeableCurrencySavedData _savedData;
    private readonly IActionManager _actionManager;
    private readonly IUpgradeableCurrencyManager _currencyManager;

    public UpgradeableCurrency(UpgradeableCurrencyParameters parameters)
        : base(new(parameters.currencyData, parameters.currencySavedData, parameters.actionManager))
    {
        _data = parameters.currencyData;
        _savedData = parameters.currencySavedData;
        _actionManager = parameters.actionManager;
        _currencyManager = parameters.currencyManager;
        // Registration comes last because canBeApplied and the modifier properties read the fields
        // set above.
        RegisterModifier(parameters.modifierManager);
    }

    public virtual IUpgradeableSavedData upgradeableSavedData => _savedData;
    public virtual string upgradeableId => _data.id;
    public virtual int currentLevel => _savedData.upgradeLevel;
    public virtual int maxLevel => _data.upgradeLevelDatas.Length;
    /// <summary>
    /// With three price entries, levels 0 to 2 can be left and level 3 is the highest, since it has
    /// no entry.
    /// </summary>
    public virtual bool isMaxLevel => GetLevelUpgradeData(currentLevel) is null;
    /// <summary>
    /// Spending everything makes this false again, while isUnlocked stays true.
    /// </summary>
    public virtual bool isOwned => _savedData.amount > 0;
    public virtual bool isUnlocked => _savedData.isUnlocked;
    public virtual bool canBeApplied => isUnlocked;
    public virtual int modifierDataIndex => _savedData.upgradeLevel;
    public virtual IModifierDataCollection modifierDataCollection => _data;

    private UpgradeRequirement[] Requirements => GetLevelUpgradeData(currentLevel)?.upgradeRequirements ?? [];

    public UpgradeLevelData? GetLevelUpgradeData(int upgradeLevel) => _data.GetUpgradeDataForLevel(upgradeLevel);

    /// <summary>How much of a currency the next level costs; -1 when it takes none, or there is no next level.</summary>
    public virtual double GetUpgradeRequirement(string requirementId) =>
        Requirements.FirstOrDefault(requirement => requirement.requirementId == requirementId)?.requiredAmount ?? -1;

    public virtual bool CanUpgrade()
    {
        try
        {
            // The level check is needed because Requirements is empty at the highest level and All
            // is true for an empty array. A lower level with no requirements is therefore free.
            return !isMaxLevel && Requirements.All(IsMet);
        }
        catch (InvalidUpgradeRequirementException invalid)
        {
            // A price of zero or less is reported and blocks the upgrade, so callers get false and
            // no exception.
            _actionManager.Report(this, invalid);
            return false;
        }
    }

    public virtual void Upgrade()
    {
        if (!CanUpgrade())
            return;

        var action = _actionManager.RequireAction<UpgradeCurrencyAction>();
        action.Load(this);
        _actionManager.QueueAction(action, this);
    }

    public virtual void RegisterModifier(IModifierManager manager) => manager.RegisterModifier(this);

    public virtual void UnregisterModifier(IModifierManager manager) => manager.UnregisterModifier(this);

    /// <summary>
    /// An unknown currency id counts as an amount of 0, which never meets a valid price.
    /// </summary>
    private bool IsMet(UpgradeRequirement requirement) =>
        requirement.CanUpgrade(_currencyManager.GetCurrencyAmount(requirement.requirementId));
}
