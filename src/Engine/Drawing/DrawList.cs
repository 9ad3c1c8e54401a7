/*
 * Flattens the loaded scenes into one sorted list of entries to draw. Setting IsStale only marks
 * the list; the next read of Entries rebuilds it, walking each root depth first. The walk hands
 * sort order, group, mask and shading down to the children, and renews the Outer links of running
 * masks and groups on its way.
 */
using System.Runtime.InteropServices;

namespace Engine.Drawing;

/// <summary>
/// Every running graphic, back to front, with the groups and the mask it is in. Made anew only when the tree has changed.
/// </summary>
internal sealed class DrawList
{
    public readonly record struct Entry(
        Graphic Graphic, CanvasGroup? Group, Mask? Mask, MaterialGroup? Shading, int SortOrder, int Sequence)
    {
        public float GroupAlpha => Group?.TotalAlpha ?? 1;

        /// <summary>A part of the screen in which it hides all that is behind it, but for its edge. Mostly empty.</summary>
        public Rect Cover
        {
            get
            {
                // In doubt the answer is empty, since too large a cover would hide what should
                // show. An alpha of 0.5, for one, lets the background through.
                if (Graphic.OpaqueArea is not { IsEmpty: false } opaque || Graphic.Alpha * GroupAlpha < 1
                    || Graphic.Material is { IsPlain: false } || Shading?.OutermostActive(null) is not null
                    || !Graphic.Transform.LocalToWorld.IsUpright() || Mask is { IsRectangular: false })
                    return default;

                var cover = opaque.Transformed(Graphic.Transform.LocalToWorld);
                return Mask is null ? cover : cover.Intersect(Mask.Opening);
            }
        }
    }

    private readonly List<Entry> _entries = [];

    public bool IsStale { get; set; }

    public ReadOnlySpan<Entry> Entries
    {
        get
        {
            if (IsStale)
                Rebuild();
            // The span looks straight into the list's storage, so it must not be kept across a
            // rebuild.
            return CollectionsMarshal.AsSpan(_entries);
        }
    }

    private void Rebuild()
    {
        IsStale = false;
        _entries.Clear();
        var scenes = Runtime.Scenes.Loaded;
        for (var index = 0; index < scenes.Count; index++)
        {
            foreach (var root in scenes[index].RootList)
                Collect(root, null, null, null, null);
        }
        // List.Sort is not stable, so Sequence settles ties: (1, 0), (0, 1), (0, 2) becomes (0,
        // 1), (0, 2), (1, 0).
        _entries.Sort(static (a, b) => (a.SortOrder, a.Sequence).CompareTo((b.SortOrder, b.Sequence)));
    }

    /// <param name="sortOrder">Null outside every canvas.</param>
    private void Collect(SceneObject subject, int? sortOrder, CanvasGroup? group, Mask? mask, MaterialGroup? shading)
    {
        if (!subject.IsActive || subject.Get<WorldWindow>() is { IsRunning: false })
            return;

        if (subject.Get<Canvas>() is { } canvas)
        {
            if (!canvas.IsRunning)
                return;
            // A nested canvas without OverrideSorting keeps the inherited order. One that sets its
            // own also escapes the masks above it, but not the group or shading.
            if (sortOrder is null || canvas.OverrideSorting)
                (sortOrder, mask) = (canvas.SortOrder, null);
        }

        // The right side is read before anything is assigned, so Outer gets the group from above,
        // not ownGroup itself.
        if (subject.Get<CanvasGroup>() is { IsRunning: true } ownGroup)
            (ownGroup.Outer, group) = (group, ownGroup);
        if (subject.Get<Mask>() is { IsRunning: true } ownMask)
            (ownMask.Outer, mask) = (mask, ownMask);
        // Has to follow the mask step, so that a mask on the same object counts for the material
        // group too.
        if (subject.Get<MaterialGroup>() is { IsRunning: true } ownShading)
            (ownShading.Outer, ownShading.Mask, shading) = (shading, mask, ownShading);

        foreach (var component in subject.Components)
        {
            if (component is Graphic { IsRunning: true } graphic && sortOrder is { } order)
                _entries.Add(new Entry(graphic, group, mask, shading, order, _entries.Count));
        }

        foreach (var child in subject.ChildSpan)
            Collect(child, sortOrder, group, mask, shading);
    }
}
