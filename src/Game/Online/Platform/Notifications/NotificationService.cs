namespace Game.Online.Platform.Notifications;

/// <summary>
/// Three ways to be told of something: the topics on which the platform's realtime messages arrive, the device's
/// notifications, and timed callbacks inside the game.
/// </summary>
public sealed partial class NotificationService : Component
{
    // The arrays are replaced and never changed, so a handler may subscribe and unsubscribe while it is being called.
    private readonly Dictionary<string, Handler[]> _handlers = [];

    /// <param name="callback">Gets the message's payload as a JSON tree.</param>
    public void Subscribe(string name, Action<object?> callback) => Add(name, new Handler(callback, IsForHints: false));

    /// <summary>
    /// Subscribes to a topic whose messages only say that something has changed, so that the callback has to fetch it anew. It
    /// is also called, with null, when the realtime channel returns after a break, in which a message may have been missed.
    /// </summary>
    public void SubscribeToHints(string name, Action<object?> callback) => Add(name, new Handler(callback, IsForHints: true));

    public void Unsubscribe(string name, Action<object?> handler)
    {
        var handlers = HandlersOf(name);
        if (Array.FindIndex(handlers, each => each.Callback == handler) is >= 0 and var index)
            _handlers[name] = [.. handlers[..index], .. handlers[(index + 1)..]];
    }

    /// <summary>Calls the topic's handlers, the last subscribed first.</summary>
    public void Publish(string name, object? payload)
    {
        var handlers = HandlersOf(name);
        for (var index = handlers.Length - 1; index >= 0; index--)
            Guard.Raise(handlers[index].Callback, payload);
    }

    /// <summary>Has everything fetched anew that a missed hint may have been about.</summary>
    internal void MakeUpForMissedHints()
    {
        var callbacks = _handlers.Values.SelectMany(handlers => handlers).Where(handler => handler.IsForHints)
            .Select(handler => handler.Callback).Distinct().ToArray();
        foreach (var callback in callbacks)
            Guard.Raise(callback, null);
    }

    private Handler[] HandlersOf(string name) => _handlers.GetValueOrDefault(name, []);

    private void Add(string name, Handler handler) => _handlers[name] = [.. HandlersOf(name), handler];

    private sealed record Handler(Action<object?> Callback, bool IsForHints);
}
