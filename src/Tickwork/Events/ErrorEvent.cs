namespace Tickwork;

/// <summary>Something went wrong, and whoever met it has carried on.</summary>
public class ErrorEvent : IEvent
{
    public virtual Type[] dispatchAs { get; } = [typeof(ErrorEvent)];
    public virtual object? caller { get; set; }
    public virtual string? message { get; set; }
    public virtual bool restart => false;

    public virtual void OnReturnToPool() => (caller, message) = (null, null);
}
