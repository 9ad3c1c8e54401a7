namespace Tickwork;

/// <summary>Sent once, by the claim that makes the stage's required goals complete.</summary>
public class AscensionAvailableEvent : StageEvent
{
    public override Type[] dispatchAs { get; } = [typeof(AscensionAvailableEvent)];
}
