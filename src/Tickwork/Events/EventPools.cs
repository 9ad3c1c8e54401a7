namespace Tickwork;

/// <summary>
/// Pools that fill on demand, so a factory may use services that are built after it was registered.
/// A subclass made by the factory of its base type is never taken back.
/// </summary>
public class EventPools(int poolSize = EventPools.DEFAULT_POOL_SIZE) : IEventPools
{
    public const int DEFAULT_POOL_SIZE = 2;

    protected virtual Dictionary<Type, Func<IPooledEvent>> blueprints { get; } = [];
    protected virtual Dictionary<Type, Queue<IPooledEvent>> pool { get; } = [];

    public virtual void AddEventToPool<T>(Func<T> factory) where T : class, IPooledEvent
    {
        blueprints[typeof(T)] = factory;
        pool[typeof(T)] = new(poolSize);
    }

    public virtual T? GetEventFromPool<T>() where T : class, IPooledEvent
    {
        if (!pool.TryGetValue(typeof(T), out var idle))
            return null;
        return (T)(idle.TryDequeue(out var pooledEvent) ? pooledEvent : blueprints[typeof(T)]());
    }

    public virtual bool ReturnEventToPool<T>(T pooledEvent) where T : class, IPooledEvent
    {
        pooledEvent.OnReturnToPool();
        if (!pool.TryGetValue(pooledEvent.GetType(), out var idle))
            return false;

        idle.Enqueue(pooledEvent);
        return true;
    }

    public virtual void ResetPools()
    {
        foreach (var (type, idle) in pool)
        {
            idle.Clear();
            idle.TrimExcess();
            for (var i = 0; i < poolSize; i++)
                idle.Enqueue(blueprints[type]());
        }
    }
}
