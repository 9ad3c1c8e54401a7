using SkiaSharp;

namespace Engine.Drawing;

public sealed partial class Painter
{
    private const int MostTints = 512;

    /// <summary>A picture that would cover more screens than this is not rasterised as a whole.</summary>
    private const float MostScreens = 1.5f;

    /// <summary>One that would cover more than this is not rasterised before any of it is in view.</summary>
    private const float MostScreensUnseen = 0.5f;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly Dictionary<SKColor, SKColorFilter> _tints = [];

    internal Urgency Urgency { get; set; }

    /// <summary>How far out of view the graphic is, as <see cref="Compositor.DistanceOf"/> says.</summary>
    internal float Distance { get; set; }

    /// <summary>Receives the rasters that the graphic is drawn with.</summary>
    internal List<Raster> Rasters { get; set; } = [];

    /// <summary>Stretches the picture over a rectangle.</summary>
    public void DrawPicture(Picture picture, SKRect area, Color tint) =>
        DrawPicture(picture, picture.Bounds.MapTo(area.ToRect()), tint, snap: true);

    /// <param name="placement">From the coordinates of the picture's file to those of the graphic.</param>
    /// <param name="snap">
    /// Whether an upright picture is moved to whole pixels, where it is sharpest and many times cheaper. What drifts slowly
    /// would jerk.
    /// </param>
    public void DrawPicture(Picture picture, in Matrix3x2 placement, Color tint, bool snap = false)
    {
        var toPixels = placement * Matrix;
        var scale = toPixels.Stretch();
        var part = PartOf(picture, scale, toPixels, isMoving: !snap);
        if (RasterOf(picture, scale, part, tint, isResampled: !snap || !toPixels.IsUpright()) is not { } raster)
            return;

        var isExact = toPixels.IsUpright() && picture.Rasters.IsSame(raster.Scale, scale);
        if (isExact && (snap || toPixels.Translation == Vector2.Round(toPixels.Translation)))
        {
            var corner = Snap(toPixels.Translation) + new Vector2(raster.Area.Left, raster.Area.Top);
            DrawImage(raster.Image, Matrix3x2.CreateTranslation(corner), SKSamplingOptions.Default, Tinted(tint));
        }
        else
            DrawResampled(raster, raster.ToFile * toPixels, Tinted(tint));
    }

    /// <summary>
    /// Draws one picture of a swarm. However it is placed, it comes from the one raster that suits
    /// <paramref name="usualScale"/>.
    /// </summary>
    public void DrawSprite(Picture picture, float usualScale, in Matrix3x2 placement, Color tint, bool additive = false)
    {
        var (scale, toPixels) = ((Matrix3x2.CreateScale(usualScale) * Matrix).Stretch(), placement * Matrix);
        if (RasterOf(picture, scale, PartOf(picture, scale, toPixels, isMoving: true), tint) is not { } raster)
            return;

        var paint = Tinted(tint);
        paint.BlendMode = additive ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        DrawResampled(raster, raster.ToFile * placement * Matrix, paint);
    }

    /// <summary>
    /// Stretches only the middle of the picture. The border keeps its size, times <paramref name="borderScale"/>.
    /// </summary>
    public void DrawSliced(Picture picture, SKRect area, Edges border, float borderScale, Color tint)
    {
        var pixelsPerUnit = PixelsPerUnit * borderScale;
        if (area.Width <= 0 || area.Height <= 0 || tint.A <= 0 || !pixelsPerUnit.IsSizable()
            || !IsDue(picture, pixelsPerUnit, picture.Bounds))
            return;

        var raster = Take(picture, pixelsPerUnit, picture.Bounds, isResampled: false);
        var start = Vector2.Round(new Vector2(border.Left, border.Top) * raster.Scale);
        var end = Vector2.Max(start + Vector2.One,
            Vector2.Round((picture.Size - new Vector2(border.Right, border.Bottom)) * raster.Scale));
        var toPixels = Matrix3x2.CreateScale(new Vector2(borderScale) / raster.Scale)
            * Matrix3x2.CreateTranslation(area.Left, area.Top) * Matrix;
        if (toPixels.IsUpright())
            toPixels.Translation = Snap(toPixels.Translation);

        var size = Vector2.Round(area.ToRect().Size * raster.Scale / borderScale);
        Canvas.SetMatrix(toPixels.ToSkia());
        Canvas.DrawImageNinePatch(raster.Image, new SKRectI((int)start.X, (int)start.Y, (int)end.X, (int)end.Y),
            SKRect.Create(size.X, size.Y), SKFilterMode.Linear, Tinted(tint));
        Canvas.SetMatrix(Matrix.ToSkia());
    }

    /// <summary>
    /// Moves a placement by less than a pixel, so that what is drawn with it fits together whether it snaps or not.
    /// </summary>
    public Matrix3x2 SnapToPixels(in Matrix3x2 placement)
    {
        var origin = (placement * Matrix).Translation;
        return Matrix.IsUpright() ? placement * Matrix3x2.CreateTranslation((Snap(origin) - origin) / PixelsPerUnit) : placement;
    }

    /// <summary>Whether it has a raster. If not, one is ordered, and what is in view is drawn again until it comes.</summary>
    internal bool Anticipate(Picture picture, Vector2 scale, Rect part)
    {
        var isReady = picture.Rasters.Anticipate(scale, part, Distance) is { } raster && Note(raster).IsPainted;
        if (Urgency == Urgency.Soon && !isReady)
            Runtime.Renderer.DrawAgain();
        return isReady;
    }

    /// <summary>
    /// The part of a picture that has to be rasterised: all of it, or, if it is magnified far beyond the screen, what is in view.
    /// Of a large picture that is out of view, that is nothing.
    /// </summary>
    /// <param name="toPixels">Where it is drawn, if that is known.</param>
    /// <param name="isMoving">It would need another part in every frame, as it also would if it were turned.</param>
    internal Rect PartOf(Picture picture, Vector2 scale, Matrix3x2? toPixels, bool isMoving = false)
    {
        var size = picture.Size * scale / _screen.Size;
        var screens = size.X * size.Y;
        if (toPixels is not { } matrix || screens <= MostScreensUnseen || !Matrix3x2.Invert(matrix, out var toFile))
            return picture.Bounds;

        // A turned rectangle misses another only if it does so seen along the sides of either.
        var seen = picture.Bounds.Intersect(_screen.Transformed(toFile));
        if (seen.IsEmpty || !picture.Bounds.Transformed(matrix).Overlaps(_screen))
            return Urgency == Urgency.Ahead && screens <= MostScreens ? picture.Bounds : default;

        return screens > MostScreens && matrix.IsUpright() && !isMoving ? seen : picture.Bounds;
    }

    /// <summary>Has the raster stay for as long as the graphic is in view, and goes on being drawn with it.</summary>
    internal Raster Note(Raster raster)
    {
        // A swarm is drawn with one, over and over.
        if (Rasters is not [.., var last] || last != raster)
            Rasters.Add(raster);
        return raster;
    }

    internal void ReleaseTints()
    {
        foreach (var filter in _tints.Values)
            filter.Dispose();
        _tints.Clear();
    }

    // Halves go the same way on both sides of zero, so that neighbours keep their distance.
    private static Vector2 Snap(Vector2 point) =>
        Vector2.Round(point + new Vector2(0.501f), MidpointRounding.ToNegativeInfinity);

    private void DrawResampled(Raster raster, in Matrix3x2 toPixels, SKPaint paint)
    {
        if (_scratch.Resampler is { } resampler && Resampler.Takes(raster))
        {
            resampler.Draw(Canvas, raster, toPixels, paint);
            Canvas.SetMatrix(Matrix.ToSkia());
        }
        else
            DrawImage(raster.Image, toPixels, Smooth, paint);
    }

    private void DrawImage(SKImage image, in Matrix3x2 toPixels, SKSamplingOptions sampling, SKPaint paint)
    {
        Canvas.SetMatrix(toPixels.ToSkia());
        Canvas.DrawImage(image, 0, 0, sampling, paint);
        Canvas.SetMatrix(Matrix.ToSkia());
    }

    private Raster? RasterOf(Picture picture, Vector2 scale, Rect part, Color tint, bool isResampled = true) =>
        tint.A * Alpha > 0 && !part.IsEmpty && scale.IsSizable() && IsDue(picture, scale, part)
            ? Take(picture, scale, part, isResampled)
            : null;

    /// <summary>
    /// The raster to draw it with. One that is ordered to replace that is noted too, or it might be dropped before it is shown.
    /// </summary>
    private Raster Take(Picture picture, Vector2 scale, Rect part, bool isResampled)
    {
        var raster = picture.Rasters.For(scale, part, isResampled);
        if (picture.Rasters.Ordered is { } next)
            Note(next);
        return Note(raster);
    }

    /// <summary>Whether it is drawn in this frame. If not, its raster has been ordered.</summary>
    private bool IsDue(Picture picture, Vector2 scale, Rect part) =>
        Urgency == Urgency.Now || Anticipate(picture, scale, part) && Urgency == Urgency.Soon;

    private SKPaint Tinted(Color tint)
    {
        var paint = Fill(tint);
        paint.IsAntialias = false;
        var hue = tint.WithAlpha(1).ToSkia();
        if (hue == SKColors.White)
            return paint;

        if (!_tints.TryGetValue(hue, out var filter))
        {
            if (_tints.Count >= MostTints)
                ReleaseTints();
            _tints[hue] = filter = SKColorFilter.CreateBlendMode(hue, SKBlendMode.Modulate);
        }
        paint.ColorFilter = filter;
        return paint;
    }
}
