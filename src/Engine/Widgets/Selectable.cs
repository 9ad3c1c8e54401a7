using Engine.Authoring;
using Engine.Drawing;
using Engine.Hosting;
using Engine.Interaction;

namespace Engine.Widgets;

public enum SelectionState { Normal, Highlighted, Pressed, Disabled }

/// <summary>
/// What all widgets share: they can be pointed at, pressed, focused and disabled. This class works out the state;
/// <see cref="ShowState"/> is the one step that shows it.
/// </summary>
public class Selectable : Component, IHoverHandler, IPressHandler, IFocusable, IKeyHandler, ICursorSource
{
    private SelectionState _shown;
    private bool _isHovered, _isHeld, _hadFocus;

    /// <summary>Its own switch. See <see cref="IsInteractable"/>.</summary>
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

    /// <summary>Is switched on while the focus is here and shows.</summary>
    [Authored] public SceneObject? FocusRing { get; set; }

    /// <summary>Running and interactable, as every canvas group around it is.</summary>
    public bool IsInteractable => IsRunning && Interactable && CanvasGroup.AllowsInteraction(Owner);

    public bool HasFocus => Runtime.Focus.Current == this;

    public bool CanTakeFocus => Focusable && IsInteractable;

    public SelectionState State =>
        !Interactable || !CanvasGroup.AllowsInteraction(Owner) ? SelectionState.Disabled
        : IsPressed ? SelectionState.Pressed
        : _isHovered || ShowsFocus ? SelectionState.Highlighted
        : SelectionState.Normal;

    /// <summary>A press that has slid off the widget does not show, as releasing it there does nothing.</summary>
    protected virtual bool IsPressed => _isHeld && _isHovered;

    private bool ShowsFocus => HasFocus && Runtime.Focus.IsVisible;

    /// <summary>Takes the focus, if it can.</summary>
    public void Select() => Runtime.Focus.Current = this;

    public virtual void OnPointerEnter(PointerEvent pointer) => Change(ref _isHovered, true);

    public virtual void OnPointerExit(PointerEvent pointer) => Change(ref _isHovered, false);

    public virtual void OnPointerDown(PointerEvent pointer) => Change(ref _isHeld, IsInteractable);

    public virtual void OnPointerUp(PointerEvent pointer) => Change(ref _isHeld, false);

    public virtual bool OnKeyDown(KeyEvent key) => false;

    public virtual void OnKeyUp(KeyEvent key) { }

    public virtual CursorShape? CursorAt(Vector2 position) => IsInteractable ? CursorShape.Hand : CursorShape.Arrow;

    void IFocusable.OnFocusChanged()
    {
        if (FocusRing.IsAlive())
            FocusRing.ActiveSelf = ShowsFocus;
        if (_hadFocus != HasFocus)
            OnFocusChanged(_hadFocus = HasFocus);
        RefreshState();
    }

    protected virtual void OnFocusChanged(bool hasFocus) { }

    /// <summary>The state has changed, or the widget has started running, which is shown at once.</summary>
    protected virtual void ShowState(SelectionState state, bool instant) { }

    /// <summary>The widget has stopped running: whatever it was in the middle of is dropped at once.</summary>
    protected virtual void ClearStateInstantly() => _isHeld = false;

    /// <summary>Shows the state if it is another than was last shown.</summary>
    protected void RefreshState()
    {
        if (!IsRunning)
            return;

        if (HasFocus && !CanTakeFocus)
            Runtime.Focus.Current = null;
        if (State != _shown)
            ShowState(_shown = State, instant: !HasStarted);
    }

    protected override void OnParentChanged() => RefreshState();

    protected override void OnGroupChanged() => RefreshState();

    private protected override void OnRunningChanged()
    {
        try
        {
            if (IsRunning)
                ShowState(_shown = State, instant: true);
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
