namespace Tickwork;

/// <summary>An event about one modifier, which is also its instance.</summary>
public abstract class ModifierEvent : IEvent
{
    public abstract Type[] dispatchAs { get; }
    public IModifier modifier { get; set; } = null!;

    public virtual void OnReturnToPool() => modifier = null!;
}
