/*
 * Carries the currency concerned along with the message; the property stays null when only a
 * message is given.
 */
namespace Tickwork;

/// <summary>Something is wrong with a currency.</summary>
public class CurrencyException(string message, Exception? innerException = null) : Exception(message, innerException)
{
    public CurrencyException(ICurrency currency, string message) : this(message) => this.currency = currency;

    public ICurrency? currency { get; }
}
