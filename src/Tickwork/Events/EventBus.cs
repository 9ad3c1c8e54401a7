/*
 * Holds the listeners of a bus in two maps, one by event type and one by event type and instance,
 * and lends events from the pools. Subscribing picks the map by whether an instance is given, and
 * unsubscribing must be called with the same choice to find the listener again. Derived buses
 * decide when to send, and read both maps through an EventInvoker. They also use Run to execute an
 * action before its listeners hear of it.
 */
namespace Tickwork;

/// <summary>What both buses share: the listeners and the pools. They differ in when they deliver.</summary>
public abstract class EventBus(IEventPools eventPools, IEqualityComparer<object>? instanceComparer) : IActionManager
{
    public abstract event OnActionQueueEmpty? onActionQueueEmpty;

    public abstract bool isActionQueueEmpty { get; }

    protected IEventPools eventPools { get; } = eventPools;
    protected Dictionary<Type, IListenerList> globalDelegates { get; } = [];
    protected Dictionary<Type, Dictionary<object, IListenerList>> instancedDelegates { get; } = [];

    public virtual void Load(Action<IService>? callback = null) => callback?.Invoke(this);

    /// <summary>Forgets the global listeners. Those bound to an instance stay.</summary>
    public virtual void Cleanup()
    {
        // With EventPools this refills each pool by calling its factory, so the factories must
        // still be able to run at this point. They stay registered, and events can be taken again
        // afterwards.
        eventPools.ResetPools();
        globalDelegates.Clear();
    }

    public virtual T? GetAction<T>() where T : class, IAction => GetEvent<T>();

    public virtual T? GetEvent<T>() where T : class, IEvent => eventPools.GetEventFromPool<T>();

    public abstract void QueueAction<T>(T action, object? instance = null) where T : class, IAction;

    public abstract void QueueEvent<T>(T eventTrigger, object? instance = null) where T : class, IEvent;

    public abstract void DispatchEventImmediate<T>(T eventTrigger, object? instance = null) where T : class, IEvent;

    public virtual void SubscribeEventListener<T>(EventHandler<T> listener, object? instance = null) where T : class, IEvent
    {
        if (instance is null)
            AddGlobal(typeof(T), listener);
        else
            AddInstanced(typeof(T), listener, instance);
    }

    public virtual void UnsubscribeEventListener<T>(EventHandler<T> listener, object? instance = null) where T : class, IEvent
    {
        if (instance is null)
            RemoveGlobal(typeof(T), listener);
        else
            RemoveInstanced(typeof(T), listener, instance);
    }

    protected virtual void AddGlobal<T>(Type type, EventHandler<T> listener) where T : class, IEvent =>
        Add(globalDelegates, type, listener);

    protected virtual void RemoveGlobal<T>(Type type, EventHandler<T> listener) where T : class, IEvent =>
        Remove(globalDelegates, type, listener);

    protected virtual void AddInstanced<T>(Type type, EventHandler<T> listener, object instance) where T : class, IEvent
    {
        // The comparer decides which instances count as the same one. When it is null, Equals and
        // GetHashCode do, so an instance's hash code must not change while it has listeners.
        if (!instancedDelegates.TryGetValue(type, out var byInstance))
            instancedDelegates[type] = byInstance = new(instanceComparer);
        Add(byInstance, instance, listener);
    }

    protected virtual void RemoveInstanced<T>(Type type, EventHandler<T> listener, object instance) where T : class, IEvent
    {
        if (instancedDelegates.TryGetValue(type, out var byInstance))
            Remove(byInstance, instance, listener);
    }

    /// <summary>Runs an action; the result is what it threw, if anything.</summary>
    protected static Exception? Run(IAction action)
    {
        // Hands the exception back instead of throwing, so that each bus can choose its own
        // response: both report it and skip the delivery, and the queueing one also empties its
        // queue.
        try
        {
            action.Do();
            return null;
        }
        catch (Exception failure)
        {
            return failure;
        }
    }

    private static void Add<TKey, T>(Dictionary<TKey, IListenerList> map, TKey key, EventHandler<T> listener)
        where TKey : notnull where T : class, IEvent
    {
        // The list is created for the T of the first listener under a key. The public methods pass
        // typeof(T) as the type, so later listeners under that key have the same T and the cast
        // below holds.
        if (!map.TryGetValue(key, out var listeners))
            map[key] = listeners = new ListenerList<T>();
        ((ListenerList<T>)listeners).Handlers += listener;
    }

    private static void Remove<TKey, T>(Dictionary<TKey, IListenerList> map, TKey key, EventHandler<T> listener)
        where TKey : notnull where T : class, IEvent
    {
        if (map.GetValueOrDefault(key) is not ListenerList<T> listeners)
            return;

        // Takes away one subscription at a time: a listener added twice is still called once after
        // the first removal, and the entry goes with the second.
        listeners.Handlers -= listener;

        // An empty entry would keep its key alive: every generator and goal of every stage ever played.
        if (listeners.Handlers is null)
            map.Remove(key);
    }
}
