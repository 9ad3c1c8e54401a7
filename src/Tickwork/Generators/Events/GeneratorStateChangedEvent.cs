namespace Tickwork;

/// <summary>A generator entered a state. An automated one enters its own again at every collection.</summary>
public class GeneratorStateChangedEvent : GeneratorEvent
{
    public override Type[] dispatchAs { get; } = [typeof(GeneratorStateChangedEvent)];
    public GeneratorStateType currentState { get; set; }
    public GeneratorStateType previousState { get; set; }

    public override void OnReturnToPool()
    {
        base.OnReturnToPool();
        currentState = previousState = default;
    }
}
