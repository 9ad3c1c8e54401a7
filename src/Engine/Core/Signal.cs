namespace Engine;

/// <summary>
/// A guarded event that, unlike a C# event, outsiders may also raise and clear: a button's click, for example.
/// </summary>
public sealed class Signal(object? owner = null)
{
    private Action? _listeners;

    public void Add(Action listener) => _listeners += listener;
    public void Remove(Action listener) => _listeners -= listener;
    public void Clear() => _listeners = null;
    public void Raise() => Guard.Raise(_listeners, owner);
}

/// <inheritdoc cref="Signal"/>
public sealed class Signal<T>(object? owner = null)
{
    private Action<T>? _listeners;

    public void Add(Action<T> listener) => _listeners += listener;
    public void Remove(Action<T> listener) => _listeners -= listener;
    public void Clear() => _listeners = null;
    public void Raise(T value) => Guard.Raise(_listeners, value, owner);
}
