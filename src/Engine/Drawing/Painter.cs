using SkiaSharp;

namespace Engine.Drawing;

/// <summary>
/// What a graphic draws with. Its canvas is set up the way pictures and type are drawn: the origin is the upper left corner of
/// the object's rectangle, and y points down.
/// </summary>
public sealed partial class Painter
{
    private readonly SKPaint _paint = new();
    private readonly ScratchSurfaces _scratch;
    private Rect _screen;
    private Matrix3x2 _worldToPixels;

    internal Painter(ScratchSurfaces scratch) => _scratch = scratch;

    public SKCanvas Canvas { get; internal set; } = null!;

    /// <summary>The object's rectangle.</summary>
    public SKRect Area { get; private set; }

    /// <summary>Leads from the graphic's units to the pixels of the surface, as set on the canvas.</summary>
    public Matrix3x2 Matrix { get; private set; }

    /// <summary>How many pixels one unit covers along each axis: the size at which a picture should be rasterised.</summary>
    public Vector2 PixelsPerUnit => Matrix.Stretch();

    /// <summary>The opacity of the canvas groups around the graphic.</summary>
    public float Alpha { get; internal set; }

    /// <summary>Whether the processor makes the pixels, for want of a graphics card.</summary>
    internal bool IsInSoftware => _scratch.IsInSoftware;

    /// <summary>
    /// The shared paint, reset to a smooth fill in this colour, faded by <see cref="Alpha"/>. Good until the next call.
    /// </summary>
    public SKPaint Fill(Color color)
    {
        _paint.Reset();
        _paint.IsAntialias = true;
        _paint.Color = color.WithAlpha(color.A * Alpha).ToSkia();
        return _paint;
    }

    /// <summary>The paint for a line with round ends, shared like that of <see cref="Fill"/>.</summary>
    public SKPaint Stroke(Color color, float width)
    {
        var paint = Fill(color);
        (paint.Style, paint.StrokeWidth, paint.StrokeCap) = (SKPaintStyle.Stroke, width, SKStrokeCap.Round);
        return paint;
    }

    internal void Begin(SKCanvas canvas, Rect screen)
    {
        (Canvas, _screen) = (canvas, screen);
        _worldToPixels = new Matrix3x2(1, 0, 0, -1, 0, screen.Height);
    }

    internal void Enter(Transform transform)
    {
        var rect = transform.Rect;
        Area = new SKRect(0, 0, rect.Width, rect.Height);
        Matrix = new Matrix3x2(1, 0, 0, -1, rect.X, rect.Max.Y) * transform.LocalToWorld * _worldToPixels;
        Canvas.SetMatrix(Matrix.ToSkia());
    }
}
