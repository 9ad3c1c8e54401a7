using Engine.Drawing;

namespace Engine.Interaction;

/// <summary>
/// The widgets that have lost the focus to something else, such as a dialog that came over them. The focus returns to the latest
/// that can be reached; if that has disappeared meanwhile, to its neighbour.
/// </summary>
internal sealed class FocusHistory
{
    private readonly record struct Entry(IFocusable Widget, SceneObject Root, Vector2 Position);

    // The latest is at the end.
    private readonly List<Entry> _entries = [];

    public void Add(IFocusable widget)
    {
        _entries.RemoveAll(entry => entry.Widget == widget || entry.Root.IsDestroyed);
        _entries.Add(new Entry(widget, RootOf(widget.Owner), widget.Owner.Transform.WorldRect.Center));
    }

    /// <summary>The player moves on within the panel that this belongs to: what was left there and later is left for good.</summary>
    public void ForgetFrom(SceneObject place)
    {
        var root = RootOf(place);
        var first = _entries.FindIndex(entry => entry.Root == root);
        if (first >= 0)
            _entries.RemoveRange(first, _entries.Count - first);
    }

    public void Clear() => _entries.Clear();

    /// <summary>Finds where the focus can return to, and forgets that and all that came after it.</summary>
    public IFocusable? TakeLatest()
    {
        for (var index = _entries.Count - 1; index >= 0; index--)
        {
            var (widget, root, position) = _entries[index];
            var isThere = widget.Owner.IsActive;
            if (!isThere && root.GetInChildren<IFocusable>() is null)
                continue;

            // Its panel is on the way in or out, or waits for something.
            if (!CanvasGroup.AllowsInteraction(isThere ? widget.Owner : root))
                return null;

            // What has gone may have lain over an earlier one of the same panel.
            var place = isThere ? Navigation.IsReachable(widget.Owner) ? widget : null
                : _entries.FindIndex(0, index, earlier => earlier.Root == root) >= 0 ? null
                : Navigation.Nearest(position, root);
            if (place is null)
                continue;

            _entries.RemoveRange(index, _entries.Count - index);
            return place;
        }
        return null;
    }

    private static SceneObject RootOf(SceneObject subject) => subject.Parent is { } parent ? RootOf(parent) : subject;
}
