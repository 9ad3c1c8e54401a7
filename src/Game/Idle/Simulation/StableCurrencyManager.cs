using Tickwork;

namespace Game.Idle;

/// <summary>A currency manager whose currencies are all <see cref="StableCurrency"/>.</summary>
public sealed class StableCurrencyManager(
    IStaticDataManager staticDataManager, ISavedDataManager savedDataManager, IEventManager eventManager)
    : CurrencyManager(staticDataManager, savedDataManager, eventManager)
{
    protected override void AddCurrency(
        ICurrencyData currencyData, ISavedDataManager savedDataManager, IEventManager eventManager)
    {
        if (savedDataManager.GetSavedData<ICurrencyData>(currencyData.id) is ICurrencySavedData saved)
            currencyLookup.Add(currencyData.id, new StableCurrency(new(currencyData, saved, eventManager)));
    }
}
