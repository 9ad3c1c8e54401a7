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
    private Lazy<Raster>? _ordered;
    private int _lastFrame = int.MinValue;
    private int _inViewSince;

    public required Picture Owner { get; init; }

    public Action<SKCanvas> Paint => paint;

    public bool IsEmpty => _rasters.Count == 0;

    public bool IsOpaque => !IsEmpty && _rasters.TrueForAll(static raster => raster.IsOpaque);

    /// <summary>Its first raster has been ordered, and not yet received.</summary>
    public bool IsAwaited => IsEmpty && _ordered is not null;

    private static int Frame => Runtime.Renderer.Frame;

    public static void Prepare(List<RasterSet> sets, Vector2 scale)
    {
        var made = new Raster[sets.Count];
        Parallel.For(0, sets.Count, index => made[index] = sets[index].TakeOrdered() ?? sets[index].Make(scale));
        for (var index = 0; index < sets.Count; index++)
            sets[index].Keep(made[index]);
    }

    /// <summary>Whether it has a raster. If not, one is on its way.</summary>
    public bool Anticipate(Vector2 scale)
    {
        Receive();
        if (IsEmpty)
            Order(scale);
        else
            _rasters[^1].LastFrame = Frame;
        return !IsEmpty;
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

        Receive(waits: IsEmpty);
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
        _ordered = null;
        while (_rasters is [.., var last])
            Runtime.Renderer.Rasters.Evict(this, last);
    }

    private Raster Choose(Vector2 scale, bool isResampled)
    {
        Raster? nearest = null;
        foreach (var raster in _rasters)
        {
            if (IsSame(raster.Scale, scale) || isResampled && Vector2.Distance(raster.Scale / scale, Vector2.One) < Nearly)
                return raster;
            if (nearest is null || Misfit(raster, scale) <= Misfit(nearest, scale))
                nearest = raster;
        }

        var isNewInView = _inViewSince == Frame;
        var stays = isNewInView || HasSettled(scale);
        var willDo = nearest is not null && Misfit(nearest, scale) <= 1;
        if (stays || !willDo)
        {
            // A blur passes unnoticed in what is growing, but not in what has just appeared.
            var wanted = stays ? scale : scale * Headroom;
            if (nearest is null || isNewInView && !willDo || !IsWorthOrdering(scale))
                nearest = Keep(Make(wanted));
            else
                Order(wanted);
        }

        // Even if nothing else changes, there must be frames in which the size is found to have settled.
        if (!IsSame(nearest!.Scale, scale))
            Runtime.Renderer.DrawAgain();
        return nearest;
    }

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

    private void Order(Vector2 scale) => _ordered ??= Begin(scale);

    /// <summary>Whoever asks first makes it, so a frame never waits for a busy thread pool to get round to it.</summary>
    private Lazy<Raster> Begin(Vector2 scale)
    {
        var raster = new Lazy<Raster>(() => Make(scale));
        Task.Run(() => raster.Value);
        return raster;
    }

    private void Receive(bool waits = false)
    {
        if (_ordered is not null && (waits || _ordered.IsValueCreated))
            Keep(TakeOrdered()!);
    }

    private Raster? TakeOrdered() => Interlocked.Exchange(ref _ordered, null)?.Value;

    private Raster Make(Vector2 scale) => new(bounds, paint, Raster.Limit(scale, bounds.Size));

    private Raster Keep(Raster raster)
    {
        raster.LastFrame = Frame;
        _rasters.Add(raster);
        Runtime.Renderer.Rasters.Admit(this, raster);
        return raster;
    }
}
