namespace Tickwork;

/// <summary>An event about one stage, which is also its instance.</summary>
public abstract class StageEvent : IEvent
{
    public abstract Type[] dispatchAs { get; }
    public IStage stage { get; set; } = null!;

    public virtual void OnReturnToPool() => stage = null!;
}
