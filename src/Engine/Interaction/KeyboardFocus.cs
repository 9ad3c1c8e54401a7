using Engine.Hosting;

namespace Engine.Interaction;

/// <summary>Knows which widget has the keyboard, gives it keys and text, and moves on with Tab and the arrows.</summary>
public sealed class KeyboardFocus
{
    private int _checkedVersion;

    internal KeyboardFocus() { }

    /// <summary>The widget that has the focus. Setting one that cannot take it leaves nobody with it.</summary>
    public IFocusable? Current
    {
        get;
        set
        {
            value = value is { CanTakeFocus: true } ? value : null;
            if (value == field)
                return;

            (var former, field) = (field, value);
            Tell(former);
            Tell(field);
        }
    }

    /// <summary>Whether the focus shows: from a key that moves it to the next press of the pointer.</summary>
    public bool IsVisible
    {
        get;
        private set
        {
            if (value == field)
                return;

            field = value;
            Tell(Current);
        }
    }

    /// <summary>The presses of Enter and Space.</summary>
    internal ClickSeries Clicks { get; } = new();

    private SceneObject? Listener => Current?.Owner is { } owner && Navigation.IsReachable(owner) ? owner : null;

    /// <summary>Gives it the focus and scrolls it into view. Null changes nothing.</summary>
    public void MoveTo(IFocusable? target)
    {
        if (target is null)
            return;

        Current = target;
        target.Owner.Parent.SendUpwards(target.Owner.Transform, static (IRevealer view, Transform shown) => view.Reveal(shown));
    }

    internal void FollowPointer(SceneObject? pressed)
    {
        IsVisible = false;
        var target = pressed.NearestWith<IFocusable>().Handler<IFocusable>();

        // A press on nothing ends typing, but leaves a dialog's button the focus, so that Enter still answers it.
        if (target is not null || Current is ITextHandler)
            Current = target;
    }

    /// <returns>Whether anybody had a use for it.</returns>
    internal bool PressKey(KeyEvent key)
    {
        var listener = Listener;
        if (listener.OfferUpwards(key, static (IKeyHandler to, KeyEvent pressed) => to.OnKeyDown(pressed)))
            return true;

        var from = listener is null ? null : Current;
        var direction = key.Direction;
        if ((key.Modifiers & ~KeyModifiers.Shift) != 0 || key.Key != Key.Tab && direction == default)
            return false;

        MoveTo(key.Key == Key.Tab || from is null
            ? Navigation.Next(from, backwards: key.Modifiers == KeyModifiers.Shift)
            : Navigation.Towards(from, direction));
        IsVisible = true;
        Clicks.End();
        return true;
    }

    internal void ReleaseKey(KeyEvent key)
    {
        if (Listener is { } listener)
            listener.SendUpwards(key, static (IKeyHandler to, KeyEvent released) => to.OnKeyUp(released));
        else
            LoseKeys();
    }

    internal void LoseKeys() => Current?.Owner.SendUpwards(Key.None, static (IKeyHandler to, Key _) => to.OnKeysLost());

    internal void Type(string text, bool isFinal)
    {
        if (isFinal)
            Listener.Send(text, static (ITextHandler to, string typed) => to.OnText(typed));
        else
            Listener.Send(text, static (ITextHandler to, string typed) => to.OnComposition(typed));
    }

    /// <summary>Called once a frame. A focus that shows does not stay on something that a dialog has covered.</summary>
    internal void Update()
    {
        if (Current is null)
            return;

        // A field keeps it: one is often given the focus while its dialog is still on the way in.
        var mayBeCovered = IsVisible && _checkedVersion != Runtime.Renderer.Version && Current is not ITextHandler;
        if (!Current.CanTakeFocus || mayBeCovered && Listener is null)
            Current = null;
        _checkedVersion = Runtime.Renderer.Version;
    }

    private static void Tell(IFocusable? concerned)
    {
        try
        {
            concerned?.OnFocusChanged();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, concerned);
        }
    }
}
