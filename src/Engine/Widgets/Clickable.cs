using Engine.Hosting;
using Engine.Interaction;

namespace Engine.Widgets;

/// <summary>A widget that does its one thing when it is clicked, or when Enter or Space is pressed and released on it.</summary>
public abstract class Clickable : Selectable, IClickHandler
{
    private Key _heldKey;

    protected override bool IsPressed => base.IsPressed || _heldKey != Key.None;

    public virtual void OnClick(PointerEvent pointer)
    {
        if (IsInteractable)
            Activate();
    }

    public override bool OnKeyDown(KeyEvent key)
    {
        if (key.Key is not (Key.Enter or Key.Space) || !HasFocus)
            return false;

        if (key.IsRepeat)
            return true;

        Runtime.Focus.Clicks.Press(this, goesOn: true);
        Hold(key.Key);
        return true;
    }

    public override void OnKeyUp(KeyEvent key)
    {
        if (key.Key != _heldKey || _heldKey == Key.None)
            return;

        Hold(Key.None);
        if (Runtime.Focus.Clicks.IsStale)
            return;

        // As a click, so that whatever else listens for one on this object, such as its sound, hears it too.
        var center = Transform.WorldRect.Center;
        var click = new PointerEvent { Position = center, PressPosition = center, Target = Owner, ClickCount = 1 };
        Owner.Send(click, static (IClickHandler to, PointerEvent pointer) => to.OnClick(pointer));
    }

    public override void OnKeysLost() => Hold(Key.None);

    protected abstract void Activate();

    protected override void OnFocusChanged(bool hasFocus) => Hold(Key.None);

    private void Hold(Key key)
    {
        _heldKey = key;
        RefreshState();
    }
}
