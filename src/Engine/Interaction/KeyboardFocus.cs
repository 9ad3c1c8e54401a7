using Engine.Hosting;

namespace Engine.Interaction;

/// <summary>Knows which widget has the keyboard, gives it keys and text, and moves on with Tab and the arrows.</summary>
public sealed class KeyboardFocus
{
    /// <summary>The seconds after which a lost focus returns, so that the next dialog can come first.</summary>
    private const double ReturnDelay = 0.2;

    private readonly FocusHistory _history = new();
    private IFocusable? _current;
    private int _checkedVersion;
    private double _returnsAt;

    internal KeyboardFocus() { }

    /// <summary>
    /// The widget that has the focus. Setting one that cannot take it leaves nobody with it. One that is disabled later keeps it,
    /// but gets no keys.
    /// </summary>
    public IFocusable? Current
    {
        get => _current;
        set => Give(value is { CanTakeFocus: true } ? value : null);
    }

    /// <summary>Whether the focus shows: from a key that moves or uses it to the next press of the pointer.</summary>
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
        Reveal(target);
    }

    internal void FollowPointer(SceneObject? pressed)
    {
        IsVisible = false;
        var target = pressed.NearestWith<IFocusable>().Handler<IFocusable>();

        // A press on nothing ends typing, but leaves a dialog's button the focus, so that Enter still answers it.
        if (target is not null || Current is ITextHandler)
            Current = target;
        _history.Clear();
    }

    /// <returns>Whether anybody had a use for it.</returns>
    internal bool PressKey(KeyEvent key)
    {
        // Whoever presses a button with a key sees which, but typing a space changes nothing.
        IsVisible |= key.Key is Key.Enter or Key.Space && _current is not ITextHandler;

        // A disabled widget hears no keys, but a list around it can still be scrolled.
        var listener = Listener;
        var able = _current is { CanTakeFocus: true } ? listener : listener?.Parent;
        if (able.OfferUpwards(key, static (IKeyHandler to, KeyEvent pressed) => to.OnKeyDown(pressed)))
            return true;

        var from = listener is null ? null : _current;
        var moves = key.Key == Key.Tab || key.Direction != default;

        // Whoever presses Enter on nothing is shown where they are.
        var asksWhere = from is null && key.Key is Key.Enter or Key.Space;
        if ((key.Modifiers & ~KeyModifiers.Shift) != 0 || !moves && !asksWhere)
            return false;

        var backwards = key.Modifiers == KeyModifiers.Shift;
        if (from is not null)
        {
            MoveTo(key.Key == Key.Tab ? Navigation.Next(from, backwards) : Navigation.Towards(from, key.Direction));
            _history.ForgetFrom(_current!);
        }
        else if (!Return())
            MoveTo(Navigation.Next(null, backwards));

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
        if (_current is not { CanTakeFocus: true })
            return;

        if (isFinal)
            Listener.Send(text, static (ITextHandler to, string typed) => to.OnText(typed));
        else
            Listener.Send(text, static (ITextHandler to, string typed) => to.OnComposition(typed));
    }

    /// <summary>
    /// Called once a frame. A focus that shows does not stay on something that a dialog has covered, and returns once that has gone.
    /// </summary>
    internal void Update()
    {
        _history.ForgetDestroyed();
        if (!IsVisible)
            return;

        // A field keeps it: one is often given the focus while its dialog is still on the way in.
        if (_checkedVersion != Runtime.Renderer.Version && _current is not (null or ITextHandler) && Listener is null)
            Give(null);
        _checkedVersion = Runtime.Renderer.Version;

        if (_current is not null || Time.RealSinceStart < _returnsAt)
            return;

        _returnsAt = Time.RealSinceStart + ReturnDelay;
        if (!Return())
            Give(Navigation.FirstInSight());
    }

    private void Give(IFocusable? next)
    {
        if (next == _current)
            return;

        (var former, _current) = (_current, next);
        _returnsAt = Time.RealSinceStart + ReturnDelay;
        if (former is not null)
            _history.Add(former);
        Tell(former);
        Tell(next);
    }

    /// <summary>Gives the focus back to what had it before the present dialog, if that can be reached.</summary>
    private bool Return()
    {
        if (_history.FindWayBack() is not { } former)
            return false;

        Give(former);
        _history.ForgetFrom(former);
        Reveal(former);
        return true;
    }

    private static void Reveal(IFocusable target) =>
        target.Owner.Parent.SendUpwards(target.Owner.Transform, static (IRevealer view, Transform shown) => view.Reveal(shown));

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
