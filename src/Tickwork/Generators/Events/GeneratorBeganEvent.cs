namespace Tickwork;

/// <summary>A generator has begun, and has caught up with the time away.</summary>
public class GeneratorBeganEvent : GeneratorEvent
{
    public override Type[] dispatchAs { get; } = [typeof(GeneratorBeganEvent)];
    public GeneratorStateType currentState { get; set; }

    public override void OnReturnToPool()
    {
        base.OnReturnToPool();
        currentState = default;
    }
}
