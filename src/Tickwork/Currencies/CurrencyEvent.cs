namespace Tickwork;

/// <summary>An event about one currency, which is also its instance.</summary>
public abstract class CurrencyEvent : IEvent
{
    public abstract Type[] dispatchAs { get; }
    public ICurrency currency { get; set; } = null!;

    public virtual void OnReturnToPool() => currency = null!;
}
