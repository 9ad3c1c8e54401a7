namespace Tickwork;

/// <summary>An event about one generator, which is also its instance.</summary>
public abstract class GeneratorEvent : IEvent
{
    public abstract Type[] dispatchAs { get; }
    public IGenerator generator { get; set; } = null!;

    public virtual void OnReturnToPool() => generator = null!;
}
