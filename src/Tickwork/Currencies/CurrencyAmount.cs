namespace Tickwork;

/// <summary>So much of one currency.</summary>
public readonly record struct CurrencyAmount(string currencyId, double currencyAmount);
