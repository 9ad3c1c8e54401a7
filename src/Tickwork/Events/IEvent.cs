namespace Tickwork;

/// <summary>Something that happened, told to whoever listens on the bus.</summary>
public interface IEvent : IPooledEvent
{
    /// <summary>The types whose listeners receive the event, in delivery order.</summary>
    Type[] dispatchAs { get; }
}
