namespace Tickwork;

/// <summary>A stage, the event's instance, has become the current one and is about to begin.</summary>
public class StageSelectedEvent : ContentEvent
{
    public override Type[] dispatchAs { get; } = [typeof(StageSelectedEvent)];
}
