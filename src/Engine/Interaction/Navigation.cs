namespace Engine.Interaction;

/// <summary>Finds where the focus can go. It searches the scenes: for a key press, not for every frame.</summary>
public static class Navigation
{
    // A neighbour straight ahead wins over a nearer one off to the side.
    private const float SidewaysCost = 3;

    // The middle may lie under a badge, and a corner beyond a mask.
    private static readonly Vector2[] Probes = [new(0.5f), new(0.2f, 0.2f), new(0.8f, 0.2f), new(0.2f, 0.8f), new(0.8f, 0.8f)];

    /// <summary>
    /// The one after or before it in the order of the tree, going round at the ends; from null, the first or the last.
    /// </summary>
    public static IFocusable? Next(IFocusable? from, bool backwards = false)
    {
        var all = Runtime.Scenes.FindAll<IFocusable>().ToList();
        if (backwards)
            all.Reverse();
        var after = from is null ? 0 : all.IndexOf(from) + 1;
        return all.Skip(after).Concat(all.Take(after)).FirstOrDefault(IsAvailable);
    }

    /// <summary>The nearest one in that direction on the screen, where y points up.</summary>
    public static IFocusable? Towards(IFocusable from, Vector2 direction)
    {
        var origin = from.Owner.Transform.WorldRect;
        return Runtime.Scenes.FindAll<IFocusable>()
            .Select(other => (Other: other, Cost: Cost(origin, other.Owner.Transform.WorldRect, direction)))
            .Where(candidate => float.IsFinite(candidate.Cost))
            .OrderBy(candidate => candidate.Cost)
            .Select(candidate => candidate.Other)
            .FirstOrDefault(IsAvailable);
    }

    /// <summary>The one in this object that is nearest to a point of the screen.</summary>
    public static IFocusable? Nearest(Vector2 point, SceneObject within) =>
        within.IsActive
            ? within.GetAllInChildren<IFocusable>()
                .OrderBy(candidate => Vector2.DistanceSquared(candidate.Owner.Transform.WorldRect.Center, point))
                .FirstOrDefault(IsAvailable)
            : null;

    /// <summary>
    /// Whether the pointer could get at it, after scrolling if need be: the keyboard may do no more than the pointer.
    /// </summary>
    public static bool IsReachable(SceneObject subject)
    {
        var area = subject.Transform.WorldRect;
        foreach (var probe in Probes)
        {
            var point = area.Min + area.Size * probe;
            if (IsOnScreen(point) && (Runtime.Renderer.Pick(point)?.Owner.IsWithin(subject) ?? false))
                return true;
        }
        var scroller = subject.Parent.NearestWith<IRevealer>();
        return scroller.Handler<IRevealer>() is { } view
            && !(view.Viewport.Contains(area.Center) && IsOnScreen(area.Center))
            && IsReachable(scroller!);
    }

    // A veil ends at the edge of the screen, and what it covers may not.
    private static bool IsOnScreen(Vector2 point) => new Rect(Vector2.Zero, Runtime.Host.ScreenSize).Contains(point);

    private static bool IsAvailable(IFocusable candidate) => candidate.CanTakeFocus && IsReachable(candidate.Owner);

    private static float Cost(Rect from, Rect to, Vector2 direction)
    {
        var offset = to.Center - from.Center;
        var along = Vector2.Abs(direction);
        if (Vector2.Dot(offset, direction) <= Vector2.Dot(Vector2.Min(from.Size, to.Size), along) / 2)
            return float.PositiveInfinity;

        var gap = Vector2.Max(Vector2.Abs(offset) - (from.Size + to.Size) / 2, Vector2.Zero);
        return Vector2.Dot(gap, Vector2.Lerp(new Vector2(SidewaysCost), Vector2.One, along)) + offset.Length() / 10;
    }
}
