namespace Tickwork;

/// <summary>Reads and changes currencies by id. An unknown id is reported on the bus and changes nothing.</summary>
public interface ICurrencyManager : IService
{
    ICurrency? GetCurrency(string id);

    /// <exception cref="InvalidCastException">The currency exists but is of another kind.</exception>
    T? GetCurrency<T>(string id) where T : class, ICurrency;

    ICurrency[] GetAllCurrencies();
    ICurrency[] GetAllCurrenciesOfRarity(string rarityId);
    T[] GetAllCurrencies<T>() where T : class, ICurrency;
    double GetCurrencyAmount(string id);
    bool HasCurrencyAmount(string id, double amount);
    void AddCurrencyAmount(string id, double amount);

    /// <summary>The amount that is really added when <paramref name="amount"/> is asked for.</summary>
    double ValidateAddCurrencyAmount(string id, double amount);

    void RemoveCurrencyAmount(string id, double amount);

    /// <summary>The amount that is really removed when <paramref name="amount"/> is asked for.</summary>
    double ValidateRemoveCurrencyAmount(string id, double amount);

    void SetCurrencyAmount(string id, double amount);
}
