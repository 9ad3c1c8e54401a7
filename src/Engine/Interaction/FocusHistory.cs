using Engine.Drawing;

namespace Engine.Interaction;

/// <summary>
/// Remembers which widgets have lost the focus to something else, and so knows where it belongs while nobody has it: in the dialog
/// that has come over the last of them, or else back on that one, or on the neighbour of one that has disappeared.
/// </summary>
internal sealed class FocusHistory
{
    private readonly record struct Entry(IFocusable Widget, SceneObject Panel, Vector2 Position);

    // The latest is at the end.
    private readonly List<Entry> _entries = [];

    public void Add(IFocusable widget)
    {
        _entries.RemoveAll(entry => entry.Widget == widget);
        _entries.Add(new Entry(widget, PanelOf(widget.Owner), widget.Owner.Transform.WorldRect.Center));
    }

    /// <summary>
    /// Forgets what was left in the panel of this widget, and also what was left later if the player has come back from there.
    /// </summary>
    public void ForgetFrom(IFocusable widget)
    {
        var panel = PanelOf(widget.Owner);
        var first = _entries.FindIndex(entry => entry.Panel == panel);
        if (first < 0)
            return;

        // A dialog that asks again, over another screen than the last time, must lead back to that one.
        if (_entries.Skip(first).Any(entry => entry.Panel != panel && IsOpen(entry.Panel)))
            _entries.RemoveAll(entry => entry.Panel == panel);
        else
            _entries.RemoveRange(first, _entries.Count - first);
    }

    /// <summary>Lets go of panels that were destroyed, as when the game restarts, so that their memory can be used again.</summary>
    public void ForgetDestroyed() => _entries.RemoveAll(static entry => entry.Panel.IsDestroyed);

    public void Clear() => _entries.Clear();

    /// <summary>Where the focus belongs now. Null if that is nowhere, or cannot be told yet.</summary>
    public IFocusable? FindPlace()
    {
        for (var index = _entries.Count - 1; index >= 0; index--)
        {
            var (widget, panel, position) = _entries[index];
            if (!IsOpen(panel))
                continue;

            // The panel is on its way in or out, or waits for an answer.
            var isThere = widget.Owner.IsActive;
            if (!CanvasGroup.AllowsInteraction(isThere ? widget.Owner : panel))
                return null;

            if ((isThere ? InPlaceOf(widget) : Near(position, panel)) is { } place)
                return place;
        }
        return null;
    }

    /// <summary>The widget itself, or the first one to be seen in the panel that covers it.</summary>
    private static IFocusable? InPlaceOf(IFocusable widget)
    {
        if (Navigation.IsReachable(widget.Owner))
            return widget;

        return AtCenterOf(widget) is { } cover
            ? PanelOf(cover).GetAllInChildren<IFocusable>()
                .FirstOrDefault(static inside => inside.CanTakeFocus && AtCenterOf(inside)?.IsWithin(inside.Owner) is true)
            : null;
    }

    private static bool IsOpen(SceneObject panel) => panel.GetInChildren<IFocusable>() is not null;

    private static SceneObject? AtCenterOf(IFocusable widget) =>
        Runtime.Renderer.Pick(widget.Owner.Transform.WorldRect.Center)?.Owner;

    /// <summary>What has disappeared from there may have lain over an earlier one.</summary>
    private IFocusable? Near(Vector2 position, SceneObject panel) =>
        _entries.FindLast(other => other.Panel == panel && other.Widget.Owner.IsActive
            && Navigation.IsReachable(other.Widget.Owner)).Widget
        ?? Navigation.Nearest(position, panel);

    /// <summary>The outermost object around it: each panel is one.</summary>
    private static SceneObject PanelOf(SceneObject subject) => subject.Parent is { } parent ? PanelOf(parent) : subject;
}
