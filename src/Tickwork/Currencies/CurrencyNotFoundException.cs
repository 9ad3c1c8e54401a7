namespace Tickwork;

/// <summary>An id names no currency.</summary>
public class CurrencyNotFoundException(string message) : CurrencyException(message);
