/*
 * Keeps no amount itself: it reads and writes the one in the saved data. Add, Remove and Set each
 * work out a new amount and a signed difference, which Change stores and then announces with a
 * queued event.
 */
namespace Tickwork;

/// <summary>A currency in plain double arithmetic. Every call is announced, also one that changes nothing.</summary>
public class Currency(CurrencyParameters parameters) : ICurrency
{
    private readonly IEventManager _eventManager = parameters.eventManager;

    public virtual ICurrencyData currencyData { get; } = parameters.currencyData;
    public virtual ICurrencySavedData currencySavedData { get; } = parameters.currencySavedData;

    public virtual double Get() => currencySavedData.amount;

    public virtual bool Has(double amount) => currencySavedData.amount >= amount;

    public virtual void Add(double amount) => Change(currencySavedData.amount + amount, amount);

    /// <summary>
    /// The difference is negated: removing 30 from 100 announces 100, 70 and -30.
    /// </summary>
    public virtual void Remove(double amount) => Change(currencySavedData.amount - amount, -amount);

    public virtual void Set(double amount) => Change(amount, amount - currencySavedData.amount);

    protected virtual void SendCurrencyChangedEvent(double oldValue, double newValue, double difference)
    {
        var changed = _eventManager.RequireEvent<CurrencyChangedEvent>();
        (changed.currency, changed.oldValue, changed.newValue, changed.difference) = (this, oldValue, newValue, difference);
        _eventManager.QueueEvent(changed, this);
    }

    private void Change(double newValue, double difference)
    {
        // Read before the write, which replaces the old amount.
        var oldValue = currencySavedData.amount;
        currencySavedData.SetAmount(newValue);
        // The new amount is read back from the saved data, while the difference is the one the
        // caller asked for.
        SendCurrencyChangedEvent(oldValue, currencySavedData.amount, difference);
    }
}
