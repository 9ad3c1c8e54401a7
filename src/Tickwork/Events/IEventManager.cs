namespace Tickwork;

/// <summary>
/// The bus. An event sent with an <c>instance</c> reaches the global listeners first, then those bound to that instance.
/// </summary>
public interface IEventManager
{
    void SubscribeEventListener<T>(EventHandler<T> listener, object? instance = null) where T : class, IEvent;
    void UnsubscribeEventListener<T>(EventHandler<T> listener, object? instance = null) where T : class, IEvent;
    void QueueEvent<T>(T eventTrigger, object? instance = null) where T : class, IEvent;

    /// <summary>A pooled event, or null when the host registered no factory for its type.</summary>
    T? GetEvent<T>() where T : class, IEvent;

    /// <summary>Delivers ahead of anything that waits. The event must not be read afterwards.</summary>
    void DispatchEventImmediate<T>(T eventTrigger, object? instance = null) where T : class, IEvent;
}
