using SkiaSharp;

namespace Engine.Drawing.Svg;

/// <summary>An outline with the paints that fill and stroke it.</summary>
internal sealed class SvgShape(SKPath outline, SKPaint? fill, SKPaint? stroke)
{
    public Rect Bounds { get; } = outline.TightBounds.ToRect().Inflate(Reach(stroke));

    /// <summary>Whether it can be faded by its paint. Where a stroke overlaps a fill, that takes a layer.</summary>
    public bool IsOneCoat => fill is null || stroke is null;

    public void Paint(SKCanvas canvas, float opacity)
    {
        foreach (var coat in (ReadOnlySpan<SKPaint?>)[fill, stroke])
        {
            if (coat is null)
                continue;

            using var faded = opacity < 1 ? coat.Clone() : null;
            faded?.ColorF = coat.ColorF.WithAlpha(coat.ColorF.Alpha * opacity);
            canvas.DrawPath(outline, faded ?? coat);
        }
    }

    private static float Reach(SKPaint? stroke) =>
        stroke is null ? 0 : stroke.StrokeWidth / 2 * (stroke.StrokeJoin == SKStrokeJoin.Miter ? stroke.StrokeMiter : 1);
}
