namespace Tickwork;

/// <summary>What a currency is built from.</summary>
public record CurrencyParameters(ICurrencyData currencyData, ICurrencySavedData currencySavedData, IEventManager eventManager);
