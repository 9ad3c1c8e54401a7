namespace Tickwork;

/// <summary>A currency manager that also knows currencies with levels.</summary>
public interface IUpgradeableCurrencyManager : ICurrencyManager
{
    IUpgradeableCurrency? GetUpgradeableCurrency(string id);
    IUpgradeableCurrency[] GetAllUpgradeableCurrencies();
}
