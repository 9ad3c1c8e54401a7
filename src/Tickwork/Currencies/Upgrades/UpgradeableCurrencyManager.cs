/*
 * Extends the currency manager with a second lookup that holds just the currencies with levels.
 * Those are in both lookups as the same instance, so the calls by id inherited from the base work
 * on them too. The base class decides when to load and rebuild; the overrides here decide what is
 * built and keep the lookups in step.
 */
namespace Tickwork;

/// <summary>
/// Builds upgradeable currencies from the records that have levels. Load it after the modifier manager: both start
/// afresh when a content begins, and the registrations have to come second.
/// </summary>
public class UpgradeableCurrencyManager(
    IStaticDataManager staticDataManager,
    ISavedDataManager savedDataManager,
    IActionManager actionManager,
    IModifierManager modifierManager)
    : CurrencyManager(staticDataManager, savedDataManager, actionManager), IUpgradeableCurrencyManager
{
    protected virtual OrderedDictionary<string, IUpgradeableCurrency> upgradeableCurrencyLookup { get; } = [];

    public virtual IUpgradeableCurrency? GetUpgradeableCurrency(string id)
    {
        // The id of a plain currency is reported as not found here, although GetCurrency finds it.
        if (!upgradeableCurrencyLookup.TryGetValue(id, out var currency))
            SendCurrencyNotFoundException(id);
        return currency;
    }

    public virtual IUpgradeableCurrency[] GetAllUpgradeableCurrencies() => [.. upgradeableCurrencyLookup.Values];

    protected override void RefreshData()
    {
        // This has to be cleared before the base call, which fills both lookups again through
        // AddCurrencies; leftover ids would make Add throw.
        upgradeableCurrencyLookup.Clear();
        base.RefreshData();
    }

    protected override void AddCurrencies(
        ICurrencyData[] currencyDatas, ISavedDataManager savedDataManager, IEventManager eventManager)
    {
        foreach (var currencyData in currencyDatas.Where(IsNew))
        {
            if (currencyData is IUpgradeableCurrencyData upgradeable)
                AddUpgradeableCurrency(upgradeable, savedDataManager);
            else
                AddCurrency(currencyData, savedDataManager, eventManager);
        }
    }

    protected virtual void AddUpgradeableCurrency(IUpgradeableCurrencyData currencyData, ISavedDataManager savedDataManager)
    {
        if (savedDataManager.GetSavedData<IUpgradeableCurrencyData>(currencyData.id) is not IUpgradeableCurrencySavedData saved)
            return;

        // Passing this manager lets a price name plain and upgradeable currencies alike.
        var currency = new UpgradeableCurrency(new UpgradeableCurrencyParameters
        {
            actionManager = actionManager,
            currencyManager = this,
            currencyData = currencyData,
            currencySavedData = saved,
            modifierManager = modifierManager,
        });
        upgradeableCurrencyLookup.Add(currencyData.id, currency);
        currencyLookup.Add(currencyData.id, currency);
    }
}
