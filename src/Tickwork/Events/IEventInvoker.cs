namespace Tickwork;

/// <summary>One delivery: an event and the instance it is sent for.</summary>
public interface IEventInvoker
{
    object? instance { get; }
    IEvent eventObject { get; }

    void Fire(Dictionary<Type, IListenerList> globalDelegates);
    void Fire(Dictionary<Type, Dictionary<object, IListenerList>> instancedDelegates);
}
