namespace Tickwork;

/// <summary>A spendable amount that announces its changes. Nothing keeps it from going below zero.</summary>
public interface ICurrency
{
    ICurrencyData currencyData { get; }
    ICurrencySavedData currencySavedData { get; }

    double Get();
    bool Has(double amount);
    void Add(double amount);
    void Remove(double amount);
    void Set(double amount);
}
