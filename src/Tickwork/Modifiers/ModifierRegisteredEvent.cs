namespace Tickwork;

/// <summary>A modifier has come into play.</summary>
public class ModifierRegisteredEvent : ModifierEvent
{
    public override Type[] dispatchAs { get; } = [typeof(ModifierRegisteredEvent)];
}
