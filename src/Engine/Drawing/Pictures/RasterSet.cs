using SkiaSharp;

namespace Engine.Drawing;

/// <summary>
/// The rasters of one picture, and the decision when to make another. A size that stays gets a raster of its own; while the size
/// keeps changing, the nearest one is stretched. What can wait is ordered, and made beside the frames.
/// </summary>
internal sealed class RasterSet(Rect bounds, Action<SKCanvas> paint)
{
    private const int FramesToSettle = 4;
    private const float Nearly = 0.04f;
    private const float Headroom = 1.3f;
    private const int PixelsWorthOrdering = 20_000;

    /// <summary>How far a raster of a part reaches beyond it, as a share of its height: for a view that moves a little.</summary>
    private const float Margin = 1 / 32f;

    private readonly List<Raster> _rasters = [];
    private readonly List<(Vector2 Scale, int Since, int Last)> _wishes = [];
    private int _lastFrame = int.MinValue;
    private int _inViewSince;

    public required Picture Owner { get; init; }

    public Action<SKCanvas> Paint => paint;

    /// <summary>Whether there is nothing to draw yet.</summary>
    public bool IsEmpty => !_rasters.Exists(static raster => raster.IsPainted);

    /// <summary>Its first raster has been ordered, and is not painted yet.</summary>
    public bool IsAwaited => _rasters.Count > 0 && IsEmpty;

    /// <summary>The one that is still to be painted, if any.</summary>
    public Raster? Ordered => _rasters.Find(static raster => !raster.IsPainted);

    /// <summary>A part of it through which nothing shows, in the coordinates of the file. May be empty.</summary>
    public Rect OpaqueArea => _rasters.TrueForAll(static raster => !raster.IsPainted || raster.IsOpaque)
        ? _rasters.FindLast(static raster => raster.IsPainted)?.Part ?? default
        : default;

    private static int Frame => Runtime.Renderer.Frame;

    /// <summary>Whether a raster of one scale is, to the eye, a raster of the other.</summary>
    public bool IsSame(Vector2 a, Vector2 b) => Vector2.LessThanAll(Vector2.Abs(a - b) * bounds.Size, new Vector2(0.02f));

    /// <param name="part">What the raster has to show; another part may be drawn with another raster.</param>
    /// <param name="isResampled">
    /// It will not be drawn pixel for pixel anyway, so a raster of nearly that scale is as good.
    /// </param>
    public Raster For(Vector2 scale, Rect part, bool isResampled)
    {
        if (_lastFrame < Frame - 1)
            _inViewSince = Frame;
        _lastFrame = Frame;

        var raster = Choose(Limit(scale, part), part, isResampled);
        raster.FinishPainting();
        raster.LastFrame = Frame;
        return raster;
    }

    /// <summary>
    /// The raster that it would be drawn with now. If there is none, one is ordered, unless that would take the place of what is
    /// nearer to the view.
    /// </summary>
    /// <param name="distance">How far out of view it is, as <see cref="Compositor.DistanceOf"/> says.</param>
    public Raster? Anticipate(Vector2 scale, Rect part, float distance)
    {
        if (Nearest(scale, part) is { } known)
            return known;

        return distance == 0 || Runtime.Renderer.Rasters.HasRoom(Raster.BytesFor(part, Limit(scale, part)), distance)
            ? Order(scale, part)
            : null;
    }

    /// <summary>The raster of this part that suits the scale best, if there is any.</summary>
    public Raster? Nearest(Vector2 scale, Rect part)
    {
        if (Match(scale, part, isResampled: true) is { } match)
            return match;

        Raster? nearest = null;
        foreach (var raster in _rasters)
        {
            if (IsAtHand(raster, part) && (nearest is null || raster.Misfit(scale) <= nearest.Misfit(scale)))
                nearest = raster;
        }
        return nearest;
    }

    /// <summary>Makes room for a raster that is still to be painted.</summary>
    public Raster Add(Vector2 scale, Rect part)
    {
        var shown = part == bounds ? bounds : part.Inflate(part.Height * Margin).Intersect(bounds);
        var raster = new Raster(shown, paint, Limit(scale, part)) { LastFrame = Frame };
        _rasters.Add(raster);
        Runtime.Renderer.Rasters.Admit(this, raster);
        return raster;
    }

    public void Remove(Raster raster)
    {
        _rasters.Remove(raster);
        raster.Dispose();
    }

    public void Clear()
    {
        while (_rasters is [.., var last])
            Runtime.Renderer.Rasters.Evict(this, last);
    }

    private Raster Choose(Vector2 scale, Rect part, bool isResampled)
    {
        if (Match(scale, part, isResampled) is { } match)
            return match;

        var nearest = Nearest(scale, part);
        var willDo = nearest?.WillDo(scale) == true;

        // What grows or shrinks had nearly this size a frame ago; a camera that cuts to another angle shows it anew.
        var isGrowing = _wishes.Exists(static wish => wish.Last >= Frame - 1);
        var isNew = _inViewSince == Frame || !willDo && !isGrowing;
        var stays = HasSettled(scale) || isNew;
        if (nearest is null || stays || !willDo)
        {
            // A blur passes unnoticed in what is growing, but not in what has just appeared.
            var wanted = stays ? scale : scale * Headroom;
            if (nearest is null || isNew && !willDo || !IsWorthOrdering(scale, part))
                nearest = Add(wanted, part);
            else
            {
                // Or it might have to make room for the other.
                nearest.LastFrame = Frame;
                Order(wanted, part);
            }
        }

        // Even if nothing else changes, there must be frames in which the size is found to have settled.
        if (!IsSame(nearest.Scale, scale))
            Runtime.Renderer.DrawAgain();
        return nearest;
    }

    private Raster? Match(Vector2 scale, Rect part, bool isResampled)
    {
        foreach (var raster in _rasters)
        {
            if (IsAtHand(raster, part) && (IsSame(raster.Scale, scale)
                || isResampled && Vector2.Distance(raster.Scale / scale, Vector2.One) < Nearly))
                return raster;
        }
        return null;
    }

    /// <summary>A whole picture may be too large for a graphics card. What is in view of one is not.</summary>
    private Vector2 Limit(Vector2 scale, Rect part) => part == bounds ? Raster.Limit(scale, bounds.Size) : scale;

    /// <summary>Whether it can be drawn. One that is still being painted is waited for only if there is no other.</summary>
    private bool IsAtHand(Raster raster, Rect part)
    {
        if (raster.IsPainted || !raster.Shows(part))
            return raster.IsPainted && raster.Shows(part);

        foreach (var other in _rasters)
        {
            if (other.IsPainted && other.Shows(part))
                return false;
        }
        return true;
    }

    private static bool IsWorthOrdering(Vector2 scale, Rect part) =>
        !Runtime.Host.WaitsForWork && part.Width * scale.X * part.Height * scale.Y >= PixelsWorthOrdering;

    private bool HasSettled(Vector2 scale)
    {
        _wishes.RemoveAll(static wish => wish.Last < Frame - 1);
        for (var index = 0; index < _wishes.Count; index++)
        {
            if (!IsSame(_wishes[index].Scale, scale))
                continue;

            _wishes[index] = _wishes[index] with { Last = Frame };
            return Frame - _wishes[index].Since >= FramesToSettle;
        }
        _wishes.Add((scale, Frame, Frame));
        return false;
    }

    /// <summary>Has one painted beside the frames, unless another still is.</summary>
    private Raster Order(Vector2 scale, Rect part)
    {
        if (Ordered is { } ordered)
            return ordered;

        var raster = Add(scale, part);
        raster.PaintAside();
        return raster;
    }
}
