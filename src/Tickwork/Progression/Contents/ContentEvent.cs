/*
 * Carries the content that an event concerns and drops it on return to the pool.
 */
namespace Tickwork;

/// <summary>An event about a content.</summary>
public abstract class ContentEvent : IEvent
{
    public abstract Type[] dispatchAs { get; }
    public IContent content { get; set; } = null!;

    public virtual void OnReturnToPool() => content = null!;
}
