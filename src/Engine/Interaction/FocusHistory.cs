using Engine.Drawing;

namespace Engine.Interaction;

/// <summary>
/// The widgets that have lost the focus to something else, such as a dialog that came over them. The focus returns to the latest
/// that can be reached; if that has disappeared meanwhile, to its neighbour.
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

    /// <summary>Forgets what was left in the panel of this widget and later: the player has come back there.</summary>
    public void ForgetFrom(IFocusable widget)
    {
        var panel = PanelOf(widget.Owner);
        var first = _entries.FindIndex(entry => entry.Panel == panel);
        if (first >= 0)
            _entries.RemoveRange(first, _entries.Count - first);
    }

    /// <summary>Lets go of panels that were destroyed, as when the game restarts, so that their memory can be used again.</summary>
    public void ForgetDestroyed() => _entries.RemoveAll(static entry => entry.Panel.IsDestroyed);

    public void Clear() => _entries.Clear();

    public IFocusable? FindWayBack()
    {
        for (var index = _entries.Count - 1; index >= 0; index--)
        {
            var (widget, panel, position) = _entries[index];
            if (panel.GetInChildren<IFocusable>() is null)
                continue;

            // The panel is on its way in or out, or waits for an answer.
            if (!CanvasGroup.AllowsInteraction(widget.Owner.IsActive ? widget.Owner : panel))
                return null;

            if (CanBeReached(widget))
                return widget;

            // What has disappeared may have lain over an earlier one.
            if (!widget.Owner.IsActive
                && (_entries.FindLast(entry => entry.Panel == panel && CanBeReached(entry.Widget)).Widget
                    ?? Navigation.Nearest(position, panel)) is { } near)
                return near;
        }
        return null;
    }

    private static bool CanBeReached(IFocusable widget) => widget.Owner.IsActive && Navigation.IsReachable(widget.Owner);

    /// <summary>The outermost object around it: each panel is one.</summary>
    private static SceneObject PanelOf(SceneObject subject) => subject.Parent is { } parent ? PanelOf(parent) : subject;
}
