namespace Engine;

/// <summary>
/// A set of subscriptions that end together. Every component owns two, <see cref="Component.WhileAlive"/> and
/// <see cref="Component.WhileEnabled"/>, and the engine clears them, so no clean-up code can be forgotten.
/// </summary>
public sealed class Subscriptions
{
    private Action? _undo;
    private List<Subscriptions>? _nested;

    public bool IsEmpty => _undo is null;

    /// <summary>Registers how to end a subscription, such as <c>() => model.Changed -= Show</c>.</summary>
    public void Add(Action undo) => _undo += undo;

    public void Listen(Signal signal, Action listener)
    {
        signal.Add(listener);
        Add(() => signal.Remove(listener));
    }

    public void Listen<T>(Signal<T> signal, Action<T> listener)
    {
        signal.Add(listener);
        Add(() => signal.Remove(listener));
    }

    /// <summary>Creates a set that can be cleared by itself, and is also cleared whenever this one is. Create it once.</summary>
    public Subscriptions Nested()
    {
        var nested = new Subscriptions();
        (_nested ??= []).Add(nested);
        return nested;
    }

    /// <summary>Ends all subscriptions, even if ending one of them throws. The set can be used again.</summary>
    public void Clear()
    {
        var undo = _undo;
        _undo = null;
        Guard.Raise(undo);
        _nested?.ForEach(static nested => nested.Clear());
    }
}
