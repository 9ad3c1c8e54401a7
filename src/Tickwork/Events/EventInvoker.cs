/*
 * Pairs an event with the instance it is sent for and calls the matching listeners, once for the
 * global map and once for the instance map, in the order the bus chooses.
 */
namespace Tickwork;

/// <summary>A delivery as a value, so that only a bus that has to keep it for later allocates.</summary>
public readonly struct EventInvoker<T>(T eventObject, object? instance) : IEventInvoker where T : class, IEvent
{
    public T eventObject { get; } = eventObject;
    public object? instance { get; } = instance;

    IEvent IEventInvoker.eventObject => eventObject;

    public void Fire(Dictionary<Type, IListenerList> globalDelegates)
    {
        // An ExceptionEvent reaches the listeners of ExceptionEvent, then those of ErrorEvent. The
        // event must be assignable to each type it lists, since ListenerList casts it.
        foreach (var type in eventObject.dispatchAs)
        {
            if (globalDelegates.TryGetValue(type, out var listeners))
                listeners.Invoke(eventObject);
        }
    }

    public void Fire(Dictionary<Type, Dictionary<object, IListenerList>> instancedDelegates)
    {
        // Null cannot be a dictionary key, and the lookup below would throw on it.
        if (instance is null)
            return;

        foreach (var type in eventObject.dispatchAs)
        {
            if (instancedDelegates.TryGetValue(type, out var byInstance) && byInstance.TryGetValue(instance, out var listeners))
                listeners.Invoke(eventObject);
        }
    }
}
