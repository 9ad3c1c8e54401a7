/*
 * Finds the record's currency by id and ties a derived goal's listener to it. SetCurrencies must
 * run before listening starts, because ListenToCurrency subscribes to nothing while the currency
 * is null.
 */
namespace Tickwork;

/// <summary>A goal about one currency. If that is missing, the goal is reported and never moves.</summary>
public abstract class SingleCurrencyGoal<TData>(
    TData data, IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus)
    : GoalBase<TData>(data, slot, difficulty, bus), ICurrencyGoal
    where TData : SingleCurrencyGoalData
{
    public virtual ICurrency? currency { get; protected set; }

    protected abstract string MissingCurrencyMessage { get; }

    public virtual void SetCurrencies(ICurrency[] currencies)
    {
        currency = Array.Find(currencies, candidate => candidate.currencyData.id == data.currencyId);
        if (currency is null)
            ReportBadData(MissingCurrencyMessage);
    }

    public override void Deactivate()
    {
        base.Deactivate();
        // After this, SetCurrencies has to run again before the goal can listen.
        currency = null;
    }

    /// <summary>
    /// For use in a derived goal's StartListening.
    /// </summary>
    protected void ListenToCurrency<T>(EventHandler<T> listener) where T : class, IEvent
    {
        if (currency is not null)
            Listen(listener, currency);
    }
}
