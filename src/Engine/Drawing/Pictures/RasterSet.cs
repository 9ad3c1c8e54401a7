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
    private const float MostStretch = 1.25f;
    private const float MostShrink = 2;
    private const float Headroom = 1.3f;
    private const int PixelsWorthOrdering = 20_000;

    private readonly List<Raster> _rasters = [];
    private readonly List<(Vector2 Scale, int Since, int Last)> _wishes = [];
    private int _lastFrame = int.MinValue;
    private int _inViewSince;

    public required Picture Owner { get; init; }

    public Action<SKCanvas> Paint => paint;

    /// <summary>Whether there is nothing to draw yet.</summary>
    public bool IsEmpty => !_rasters.Exists(static raster => raster.IsPainted);

    public bool IsOpaque => !IsEmpty && _rasters.TrueForAll(static raster => !raster.IsPainted || raster.IsOpaque);

    /// <summary>Its first raster has been ordered, and is not painted yet.</summary>
    public bool IsAwaited => _rasters.Count > 0 && IsEmpty;

    private static int Frame => Runtime.Renderer.Frame;

    public static void Prepare(List<RasterSet> sets, Vector2 scale)
    {
        var rasters = sets.ConvertAll(set => set.Nearest(scale) ?? set.Add(scale));
        Parallel.ForEach(rasters, static raster => _ = raster.Image);
    }

    /// <summary>
    /// The raster that it would be drawn with now. If there is none, one is ordered, unless that would take the place of what is
    /// nearer to the view.
    /// </summary>
    /// <param name="distance">How far out of view it is, as <see cref="Compositor.DistanceOf"/> says.</param>
    public Raster? Anticipate(Vector2 scale, float distance)
    {
        if (Nearest(scale) is { } known)
            return known;

        var pixels = Raster.Limit(scale, bounds.Size) * bounds.Size;
        var isDue = distance == 0 || Runtime.Renderer.Rasters.HasRoom((long)(pixels.X * pixels.Y) * sizeof(uint), distance);
        return isDue ? Order(scale) : null;
    }

    /// <summary>Whether a raster of one scale is, to the eye, a raster of the other.</summary>
    public bool IsSame(Vector2 a, Vector2 b) => Vector2.LessThanAll(Vector2.Abs(a - b) * bounds.Size, new Vector2(0.02f));

    /// <param name="isResampled">
    /// It will not be drawn pixel for pixel anyway, so a raster of nearly that scale is as good.
    /// </param>
    public Raster For(Vector2 scale, bool isResampled)
    {
        if (_lastFrame < Frame - 1)
            _inViewSince = Frame;
        _lastFrame = Frame;

        var raster = Choose(Raster.Limit(scale, bounds.Size), isResampled);
        raster.LastFrame = Frame;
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

    private Raster Choose(Vector2 scale, bool isResampled)
    {
        foreach (var raster in _rasters)
        {
            if (IsAtHand(raster) && (IsSame(raster.Scale, scale)
                || isResampled && Vector2.Distance(raster.Scale / scale, Vector2.One) < Nearly))
                return raster;
        }

        var nearest = Nearest(scale);
        var isNewInView = _inViewSince == Frame;
        var stays = isNewInView || HasSettled(scale);
        var willDo = nearest is not null && Misfit(nearest, scale) <= 1;
        if (nearest is null || stays || !willDo)
        {
            // A blur passes unnoticed in what is growing, but not in what has just appeared.
            var wanted = stays ? scale : scale * Headroom;
            if (nearest is null || isNewInView && !willDo || !IsWorthOrdering(scale))
                nearest = Add(wanted);
            else
            {
                // Or it might have to make room for the other.
                nearest.LastFrame = Frame;
                Order(wanted);
            }
        }

        // Even if nothing else changes, there must be frames in which the size is found to have settled.
        if (!IsSame(nearest.Scale, scale))
            Runtime.Renderer.DrawAgain();
        return nearest;
    }

    /// <summary>The raster that suits this scale best, if there is any.</summary>
    public Raster? Nearest(Vector2 scale)
    {
        Raster? nearest = null;
        foreach (var raster in _rasters)
        {
            if (IsAtHand(raster) && (nearest is null || Misfit(raster, scale) <= Misfit(nearest, scale)))
                nearest = raster;
        }
        return nearest;
    }

    /// <summary>One that is still being painted is waited for only if there is no other.</summary>
    private bool IsAtHand(Raster raster) => raster.IsPainted || IsEmpty;

    private bool IsWorthOrdering(Vector2 scale) =>
        !Runtime.Host.WaitsForWork && bounds.Width * scale.X * bounds.Height * scale.Y >= PixelsWorthOrdering;

    /// <summary>Up to 1, the raster looks good enough in passing.</summary>
    private static float Misfit(Raster raster, Vector2 scale)
    {
        var misfit = Vector2.Max(scale / raster.Scale / MostStretch, raster.Scale / scale / MostShrink);
        return Math.Max(misfit.X, misfit.Y);
    }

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
    private Raster Order(Vector2 scale)
    {
        if (_rasters.Find(static raster => !raster.IsPainted) is { } ordered)
            return ordered;

        var raster = Add(scale);
        raster.PaintAside();
        return raster;
    }

    private Raster Add(Vector2 scale)
    {
        var raster = new Raster(bounds, paint, Raster.Limit(scale, bounds.Size)) { LastFrame = Frame };
        _rasters.Add(raster);
        Runtime.Renderer.Rasters.Admit(this, raster);
        return raster;
    }
}
