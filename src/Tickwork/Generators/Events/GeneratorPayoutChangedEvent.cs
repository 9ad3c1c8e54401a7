/*
 * Carries the payout before and after a change found by Generator.RefreshPayout; returning to the
 * pool clears both amounts and the generator.
 */
namespace Tickwork;

/// <summary>A generator pays another amount per cycle.</summary>
public class GeneratorPayoutChangedEvent : GeneratorEvent
{
    public override Type[] dispatchAs { get; } = [typeof(GeneratorPayoutChangedEvent)];
    public double previousPayout { get; set; }
    public double currentPayout { get; set; }

    public override void OnReturnToPool()
    {
        base.OnReturnToPool();
        previousPayout = currentPayout = 0;
    }
}
