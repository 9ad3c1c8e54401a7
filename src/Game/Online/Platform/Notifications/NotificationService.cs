namespace Game.Online.Platform.Notifications;

/// <summary>
/// Three ways to be told of something: the topics on which the platform's realtime messages arrive, the device's
/// notifications, and timed callbacks inside the game.
/// </summary>
public sealed partial class NotificationService : Component
{
    // The arrays are replaced and never changed, so a handler may subscribe and unsubscribe while it is being called.
    private readonly Dictionary<string, Action<object?>[]> _handlers = [];

    /// <param name="callback">Gets the message's payload as a JSON tree.</param>
    public void Subscribe(string name, Action<object?> callback) => _handlers[name] = [.. HandlersOf(name), callback];

    public void Unsubscribe(string name, Action<object?> handler)
    {
        var handlers = HandlersOf(name);
        if (Array.IndexOf(handlers, handler) is >= 0 and var index)
            _handlers[name] = [.. handlers[..index], .. handlers[(index + 1)..]];
    }

    /// <summary>Calls the topic's handlers, the last subscribed first.</summary>
    public void Publish(string name, object? payload)
    {
        var handlers = HandlersOf(name);
        for (var index = handlers.Length - 1; index >= 0; index--)
            Guard.Raise(handlers[index], payload);
    }

    private Action<object?>[] HandlersOf(string name) => _handlers.GetValueOrDefault(name, []);
}
