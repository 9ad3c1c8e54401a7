namespace Tickwork;

/// <summary>A listener for events delivered as <typeparamref name="T"/>.</summary>
public delegate void EventHandler<T>(T eventTrigger) where T : class, IEvent;
