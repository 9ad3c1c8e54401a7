namespace Game.Online.GameServer;

/// <summary>
/// A bus for "something of this kind has changed", keyed by a text or a class. What is notified while a reply is being applied
/// is delivered once, when the whole reply is in; at any other time it is delivered at once.
/// </summary>
/// <param name="notifyScheduler">Runs the delivery that it is given and answers false, or promises to and answers true.</param>
public sealed class EventBuffer(Func<Action, bool> notifyScheduler)
{
    private readonly Dictionary<object, Action> _listeners = [];

    // Not empty from the first notification to the end of its delivery; keys that come in between join that delivery.
    private readonly List<object> _buffered = [];

    public EventBuffer() : this(ScheduleAfterDeserialize)
    {
    }

    /// <summary>Notifies on the registered buffer, if there is one.</summary>
    public static void TryNotify(object key) => ServiceManager.Find<EventBuffer>()?.Notify(key);

    public static bool ScheduleAfterDeserialize(Action pass)
    {
        if (Response.IsProcessingResponse)
            return Response.AfterDeserialize(_ => pass());

        pass();
        return false;
    }

    public void Subscribe(object key, Action listener) => _listeners[key] = _listeners.GetValueOrDefault(key) + listener;

    public void Unsubscribe(object key, Action listener)
    {
        if (_listeners.GetValueOrDefault(key) - listener is { } remaining)
            _listeners[key] = remaining;
        else
            _listeners.Remove(key);
    }

    public void Notify(object key)
    {
        if (!_listeners.ContainsKey(key) || _buffered.Contains(key))
            return;

        _buffered.Add(key);
        if (_buffered.Count == 1)
            notifyScheduler(Deliver);
    }

    private void Deliver()
    {
        for (var i = 0; i < _buffered.Count; i++)
            Guard.Raise(_listeners.GetValueOrDefault(_buffered[i]));
        _buffered.Clear();
    }
}
