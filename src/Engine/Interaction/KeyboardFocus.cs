using Engine.Hosting;

namespace Engine.Interaction;

/// <summary>Knows which widget has the keyboard, gives it keys and text, and moves on with Tab and the arrows.</summary>
public sealed class KeyboardFocus
{
    /// <summary>How long a focus that was lost stays so, because a dialog that is about to open may take it.</summary>
    private const double SecondsBeforeRecovery = 0.2;

    private readonly FocusHistory _history = new();
    private IFocusable? _current;
    private int _checkedVersion;
    private double _recoversAt;

    internal KeyboardFocus() { }

    /// <summary>
    /// The widget that has the focus. Setting one that cannot take it leaves nobody with it. One that is disabled later keeps it,
    /// but gets no keys.
    /// </summary>
    public IFocusable? Current
    {
        get => _current;
        set => Change(value is { CanTakeFocus: true } ? value : null);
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
        // Whoever presses a button sees which, but typing a space shows nothing new.
        var presses = key.Key is Key.Enter or Key.Space;
        IsVisible |= presses && Current is not ITextHandler;

        // A disabled widget hears no keys, but a list around it can still be scrolled.
        var listener = Listener;
        var able = Current is { CanTakeFocus: true } ? listener : listener?.Parent;
        if (able.OfferUpwards(key, static (IKeyHandler to, KeyEvent pressed) => to.OnKeyDown(pressed)))
            return true;

        // Where nothing has the focus, Enter leads back to where the player was and nowhere else: the next presses what it finds.
        var from = listener is null ? null : Current;
        var moves = key.Key == Key.Tab || key.Direction != default || presses && from is null;
        if ((key.Modifiers & ~KeyModifiers.Shift) != 0 || !moves)
            return false;

        var backwards = key.Modifiers == KeyModifiers.Shift;
        if (from is not null)
        {
            MoveTo(key.Key == Key.Tab ? Navigation.Next(from, backwards) : Navigation.Towards(from, key.Direction));
            _history.ForgetFrom(Current!);
        }
        else if (!TryRecover() && !presses)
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
        if (Current is not { CanTakeFocus: true })
            return;

        if (isFinal)
            Listener.Send(text, static (ITextHandler to, string typed) => to.OnText(typed));
        else
            Listener.Send(text, static (ITextHandler to, string typed) => to.OnComposition(typed));
    }

    /// <summary>
    /// Called once a frame. A focus that shows does not stay on something that a dialog has covered, and does not get lost.
    /// </summary>
    internal void Update()
    {
        _history.ForgetDestroyed();
        if (!IsVisible)
            return;

        // A field keeps it: one is often given the focus while its dialog is still on the way in.
        if (_checkedVersion != Runtime.Renderer.Version && Current is not (null or ITextHandler) && Listener is null)
            Current = null;
        _checkedVersion = Runtime.Renderer.Version;

        if (Current is null && Time.RealSinceStart >= _recoversAt && !TryRecover())
            _recoversAt = Time.RealSinceStart + SecondsBeforeRecovery;
    }

    private void Change(IFocusable? next)
    {
        if (next == _current)
            return;

        (var former, _current) = (_current, next);
        _recoversAt = Time.RealSinceStart + SecondsBeforeRecovery;
        if (former is not null)
            _history.Add(former);
        Tell(former);
        Tell(next);
    }

    /// <summary>Gives the focus, which nobody has, to the widget where the player would look for it, if there is one.</summary>
    private bool TryRecover()
    {
        if (_history.FindPlace() is not { } place)
            return false;

        // It may be disabled, which is no reason to go elsewhere.
        Change(place);
        _history.ForgetFrom(place);
        Reveal(place);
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
