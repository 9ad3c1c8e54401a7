namespace Tickwork;

/// <summary>The listeners of one event type, behind a face that a map of all types can hold.</summary>
public interface IListenerList
{
    void Invoke(IEvent eventObject);
}
