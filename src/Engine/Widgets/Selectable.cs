using Engine.Authoring;
using Engine.Drawing;
using Engine.Hosting;
using Engine.Interaction;

namespace Engine.Widgets;

public enum SelectionState { Normal, Highlighted, Pressed, Disabled }

/// <summary>
/// What all widgets share: they can be pointed at, pressed, focused and disabled. This class works out the state;
/// <see cref="ShowState"/> is the one step that shows it, by default through the <see cref="Look"/>s in the widget.
/// </summary>
public class Selectable : Component, IHoverHandler, IPressHandler, IFocusable, IKeyHandler, ICursorSource
{
    private LookPlayer? _looks;
    private SelectionState _shown;
    private int _runningSince;
    private bool _isHovered, _isHeld, _hadFocus;

    /// <summary>The widget's own switch. See <see cref="IsInteractable"/>.</summary>
    [Authored]
    public bool Interactable
    {
        get;
        set
        {
            field = value;
            RefreshState();
        }
    } = true;

    /// <summary>Whether it takes the keyboard's focus.</summary>
    [Authored] public bool Focusable { get; set; } = true;

    /// <summary>The object that is switched on while the focus is here and shows.</summary>
    [Authored] public SceneObject? FocusRing { get; set; }

    /// <summary>
    /// Conditions that its looks show although they are not so: a field is marked invalid, a specimen pressed.
    /// </summary>
    [Authored]
    public Conditions Marks
    {
        get;
        set
        {
            field = value;
            ShowStateAgain();
        }
    }

    /// <summary>Running and interactable, as every canvas group around it is.</summary>
    public bool IsInteractable => IsRunning && Interactable && CanvasGroup.AllowsInteraction(Owner);

    public bool HasFocus => Runtime.Focus.Current == this;

    public bool CanTakeFocus => Focusable && IsInteractable;

    public SelectionState State =>
        !Interactable || CanvasGroup.Dims(Owner) ? SelectionState.Disabled
        : !CanvasGroup.AllowsInteraction(Owner) ? SelectionState.Normal
        : IsPressed ? SelectionState.Pressed
        : _isHovered || ShowsFocus ? SelectionState.Highlighted
        : SelectionState.Normal;

    /// <summary>A press that has slid off the widget does not show, as releasing it there does nothing.</summary>
    protected virtual bool IsPressed => _isHeld && _isHovered;

    /// <summary>The pointer went down on it and is still down, wherever it is now.</summary>
    protected bool IsHeld => _isHeld;

    /// <summary>What its looks go by, besides the state.</summary>
    protected virtual Conditions Conditions => Marks | (HasFocus ? Conditions.Focused : Conditions.None);

    private LookPlayer Looks => _looks ??= new LookPlayer(this);

    private bool ShowsFocus => HasFocus && Runtime.Focus.IsVisible;

    /// <summary>Takes the focus, if it can.</summary>
    public void Select() => Runtime.Focus.Current = this;

    public virtual void OnPointerEnter(PointerEvent pointer) => Change(ref _isHovered, true);

    public virtual void OnPointerExit(PointerEvent pointer) => Change(ref _isHovered, false);

    public virtual void OnPointerDown(PointerEvent pointer) => Change(ref _isHeld, IsInteractable);

    public virtual void OnPointerUp(PointerEvent pointer) => Change(ref _isHeld, false);

    public virtual bool OnKeyDown(KeyEvent key) => false;

    public virtual void OnKeyUp(KeyEvent key) { }

    public virtual void OnKeysLost() { }

    public virtual CursorShape? CursorAt(Vector2 position) => IsInteractable ? CursorShape.Hand : CursorShape.Arrow;

    void IFocusable.OnFocusChanged()
    {
        if (FocusRing.IsAlive())
            FocusRing.ActiveSelf = ShowsFocus;
        if (_hadFocus != HasFocus)
        {
            OnFocusChanged(_hadFocus = HasFocus);
            ShowStateAgain();
        }
        RefreshState();
    }

    protected virtual void OnFocusChanged(bool hasFocus) { }

    /// <summary>The state or a condition has changed. In the frame in which the widget appears, that is shown at once.</summary>
    protected virtual void ShowState(SelectionState state, bool instant) => Looks.Show(Conditions | state switch
    {
        SelectionState.Highlighted => Conditions.Highlighted,
        SelectionState.Pressed => Conditions.Highlighted | Conditions.Pressed,
        SelectionState.Disabled => Conditions.Disabled,
        _ => Conditions.None,
    }, instant);

    /// <summary>The widget has stopped running: whatever it was in the middle of is dropped at once.</summary>
    protected virtual void ClearStateInstantly()
    {
        _isHeld = false;
        _looks?.Show(Conditions.None, instant: true);
    }

    /// <summary>Shows the state again after a change of its <see cref="Conditions"/>.</summary>
    protected void ShowStateAgain()
    {
        if (IsRunning)
            ShowState(_shown = State, instant: _runningSince == Time.Frame || !HasStarted);
    }

    /// <summary>Shows the state if it is another than was last shown.</summary>
    protected void RefreshState()
    {
        if (!IsRunning)
            return;

        if (State != _shown)
            ShowStateAgain();
    }

    protected override void OnParentChanged() => RefreshState();

    protected override void OnGroupChanged() => RefreshState();

    private protected override void OnRunningChanged()
    {
        _runningSince = Time.Frame;
        try
        {
            if (IsRunning)
                ShowStateAgain();
            else
                ClearStateInstantly();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, this);
        }

        if (HasFocus && !IsRunning)
            Runtime.Focus.Current = null;
    }

    private void Change(ref bool flag, bool value)
    {
        flag = value;
        RefreshState();
    }
}
