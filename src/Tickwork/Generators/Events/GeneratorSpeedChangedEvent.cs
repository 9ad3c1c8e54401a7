/*
 * Carries the cycle length before and after a change found by Generator.RefreshSpeed; returning to
 * the pool clears both and the generator.
 */
namespace Tickwork;

/// <summary>A generator's cycle has another length.</summary>
public class GeneratorSpeedChangedEvent : GeneratorEvent
{
    public override Type[] dispatchAs { get; } = [typeof(GeneratorSpeedChangedEvent)];
    public double previousSpeed { get; set; }
    public double currentSpeed { get; set; }

    public override void OnReturnToPool()
    {
        base.OnReturnToPool();
        previousSpeed = currentSpeed = 0;
    }
}
