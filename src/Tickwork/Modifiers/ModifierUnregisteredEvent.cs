namespace Tickwork;

/// <summary>A modifier has left play.</summary>
public class ModifierUnregisteredEvent : ModifierEvent
{
    public override Type[] dispatchAs { get; } = [typeof(ModifierUnregisteredEvent)];
}
