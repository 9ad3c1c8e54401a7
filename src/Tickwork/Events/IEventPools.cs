namespace Tickwork;

/// <summary>One pool of reusable objects for each type of event and action.</summary>
public interface IEventPools
{
    /// <summary>Names the factory of a type and drops whatever an earlier factory made.</summary>
    void AddEventToPool<T>(Func<T> factory) where T : class, IPooledEvent;

    T? GetEventFromPool<T>() where T : class, IPooledEvent;

    /// <summary>Clears the event; false when its exact run-time type has no pool to take it.</summary>
    bool ReturnEventToPool<T>(T pooledEvent) where T : class, IPooledEvent;

    void ResetPools();
}
