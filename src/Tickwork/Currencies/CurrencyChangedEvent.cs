namespace Tickwork;

/// <summary>An amount was added, removed or set.</summary>
public class CurrencyChangedEvent : CurrencyEvent
{
    public override Type[] dispatchAs { get; } = [typeof(CurrencyChangedEvent)];
    public double oldValue { get; set; }
    public double newValue { get; set; }

    /// <summary>What was asked for; next to a large amount, the stored value may have moved by less.</summary>
    public double difference { get; set; }

    public override void OnReturnToPool()
    {
        base.OnReturnToPool();
        oldValue = newValue = difference = 0;
    }
}
