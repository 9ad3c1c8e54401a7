namespace Game.Framework;

/// <summary>Base class of what is sent through <see cref="GameEventManager"/>.</summary>
public abstract class GameEvent;

/// <summary>
/// The bus for the few notifications that concern the whole application, keyed by the type they are raised as.
/// </summary>
public static class GameEventManager
{
    private static readonly Dictionary<Type, Delegate> Delegates = [];

    public delegate void GameEventDelegate<T>(T raisedEvent) where T : GameEvent;

    public static void AddListener<T>(GameEventDelegate<T> handler) where T : GameEvent =>
        Delegates[typeof(T)] = HandlersOf<T>() + handler;

    public static void RemoveListener<T>(GameEventDelegate<T> handler) where T : GameEvent
    {
        if (HandlersOf<T>() - handler is { } remaining)
            Delegates[typeof(T)] = remaining;
        else
            Delegates.Remove(typeof(T));
    }

    /// <summary>Calls the listeners of exactly <typeparamref name="T"/>; those of its base types hear nothing.</summary>
    public static void Raise<T>(T raisedEvent) where T : GameEvent
    {
        if (raisedEvent is null)
            throw new ArgumentException("raisedEvent is null");

        HandlersOf<T>()?.Invoke(raisedEvent);
    }

    internal static void Clear() => Delegates.Clear();

    private static GameEventDelegate<T>? HandlersOf<T>() where T : GameEvent =>
        (GameEventDelegate<T>?)Delegates.GetValueOrDefault(typeof(T));
}
