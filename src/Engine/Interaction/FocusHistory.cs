using Engine.Drawing;

namespace Engine.Interaction;

/// <summary>
/// Remembers which widgets have had the keyboard's focus, and so finds the place for one that nobody has. That is the widget that
/// had it last, unless a dialog has come over it, or it has disappeared, or the panel around it has closed.
/// </summary>
internal sealed class FocusHistory
{
    /// <param name="Widget">It had the focus, and may have disappeared since.</param>
    /// <param name="Panel">The panel around it.</param>
    /// <param name="Position">Where on the screen it was then.</param>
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

    /// <summary>The widget that should have the focus. Null if there is none, or if a panel is still moving or locked.</summary>
    public IFocusable? FindPlace()
    {
        for (var index = _entries.Count - 1; index >= 0; index--)
        {
            var entry = _entries[index];
            var (widget, panel) = (entry.Widget, entry.Panel);
            if (!IsOpen(panel))
                continue;

            var isThere = widget.Owner.IsActive;
            if (!CanvasGroup.AllowsInteraction(isThere ? widget.Owner : panel))
                return null;

            var place = !isThere ? NeighbourOf(entry)
                : Navigation.IsReachable(widget.Owner) ? widget
                : FirstInCoverOf(widget);
            if (place is not null)
                return place;
        }
        return null;
    }

    /// <summary>The first widget that can be seen in the dialog over this one.</summary>
    private static IFocusable? FirstInCoverOf(IFocusable widget) => FrontmostAt(widget) is { } cover
        ? PanelOf(cover).GetAllInChildren<IFocusable>()
            .FirstOrDefault(static inside => inside.CanTakeFocus && FrontmostAt(inside)?.IsWithin(inside.Owner) is true)
        : null;

    private static bool IsOpen(SceneObject panel) => panel.GetInChildren<IFocusable>() is not null;

    /// <summary>What a click on the middle of the widget would hit.</summary>
    private static SceneObject? FrontmostAt(IFocusable widget) =>
        Runtime.Renderer.Pick(widget.Owner.Transform.WorldRect.Center)?.Owner;

    /// <summary>
    /// What is to have the focus in place of a widget that has disappeared: the one in the same panel that had it before, for
    /// instance the button that had opened a list, or else the nearest.
    /// </summary>
    private IFocusable? NeighbourOf(Entry gone) =>
        _entries.FindLast(other => other.Panel == gone.Panel && other.Widget.Owner.IsActive
            && Navigation.IsReachable(other.Widget.Owner)).Widget
        ?? Navigation.Nearest(gone.Position, gone.Panel);

    /// <summary>The outermost object around it: each panel is one.</summary>
    private static SceneObject PanelOf(SceneObject subject) => subject.Parent is { } parent ? PanelOf(parent) : subject;
}
