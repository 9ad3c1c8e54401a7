namespace Tickwork;

/// <summary>A multicast delegate underneath: a delivery under way is not disturbed by listeners that come or go.</summary>
internal sealed class ListenerList<T> : IListenerList where T : class, IEvent
{
    public EventHandler<T>? Handlers { get; set; }

    public void Invoke(IEvent eventObject) => Handlers?.Invoke((T)eventObject);
}
