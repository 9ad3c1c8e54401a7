using Engine.Authoring;
using SkiaSharp;

namespace Engine.Drawing;

public enum CurtainStyle
{
    Fade,

    /// <summary>The dark closes in on a circle of light with a glowing rim.</summary>
    Iris,

    /// <summary>Two banks of cloud rise from below.</summary>
    Clouds,
}

/// <summary>
/// A transition: hides its rectangle behind its colour, by degrees. Whatever would fade another graphic opens a curtain, so it
/// is driven by <see cref="Cover"/>, by its alpha or by a canvas group alike.
/// </summary>
public sealed class Curtain : Graphic
{
    private const int Puffs = 9;

    private SKShader? _iris;
    private (Color Color, Color Rim) _irisColors;

    [Authored] public CurtainStyle Style { get; set => Change(ref field, value); }

    /// <summary>How far it is closed, from 0 to 1.</summary>
    [Authored] public float Cover { get; set => Change(ref field, value.Within(0, 1)); } = 1;

    /// <summary>The glow of the iris; the bank of cloud that goes ahead.</summary>
    [Authored] public Color Rim { get; set => Change(ref field, value); }

    /// <summary>Where the iris closes: from (0, 0) at the lower left to (1, 1).</summary>
    [Authored] public Vector2 Focus { get; set => Change(ref field, value); } = new(0.5f);

    protected override void OnDestroyed() => _iris?.Dispose();

    protected internal override void Draw(Painter painter)
    {
        var cover = Cover * Alpha * painter.Alpha;
        if (cover <= 0)
            return;

        painter.Alpha = 1;
        painter.Canvas.Save();
        painter.Canvas.ClipRect(painter.Area);
        if (Style == CurtainStyle.Fade || cover >= 1)
            painter.Canvas.DrawPaint(painter.Fill(Color.WithAlpha(cover)));
        else if (Style == CurtainStyle.Iris)
            DrawIris(painter, cover);
        else
        {
            DrawBank(painter, Rim, MathF.Pow(cover, 0.72f), 0.5f - cover);
            DrawBank(painter, Color.WithAlpha(1), cover, cover * 0.6f);
        }
        painter.Canvas.Restore();
    }

    private void DrawIris(Painter painter, float cover)
    {
        const float clearShare = 0.7f;
        if (_iris is null || _irisColors != (Color, Rim))
        {
            _iris?.Dispose();
            _irisColors = (Color, Rim);
            var dark = Color.WithAlpha(1);
            _iris = SKShader.CreateRadialGradient(default, 1,
                [Rim.WithAlpha(0).ToSkia(), Rim.ToSkia(), Color.Lerp(Rim, dark, 0.75f).ToSkia(), dark.ToSkia()],
                [clearShare, 0.86f, 0.92f, 1], SKShaderTileMode.Clamp);
        }

        var size = painter.Area.ToRect().Size;
        var center = size * Focus with { Y = 1 - Focus.Y };
        var radius = Math.Max(1, Vector2.Max(center, size - center).Length() / clearShare * (1 - cover));
        painter.Canvas.Translate(center.X, center.Y);
        painter.Canvas.Scale(radius);

        // Without a graphics card a gradient is slow: it is laid only where the colour changes.
        var paint = painter.Fill(Color.WithAlpha(1));
        (paint.IsAntialias, paint.IsStroke) = (false, true);
        DrawRing(painter.Canvas, 0.99f, 1 + size.Length() / radius, paint);
        paint.Shader = _iris;
        DrawRing(painter.Canvas, clearShare, 1, paint);
    }

    private static void DrawRing(SKCanvas canvas, float inner, float outer, SKPaint stroke)
    {
        stroke.StrokeWidth = outer - inner;
        canvas.DrawCircle(0, 0, (inner + outer) / 2, stroke);
    }

    /// <param name="drift">Sideways, in puffs.</param>
    private static void DrawBank(Painter painter, Color color, float rise, float drift)
    {
        var area = painter.Area;
        var pitch = area.Width / Puffs;
        var level = float.Lerp(area.Bottom + 1.3f * pitch, 0.2f * pitch, rise);
        var paint = painter.Fill(color);
        painter.Canvas.DrawRect(0, level, area.Width, area.Height, paint);
        for (var puff = -1; puff <= Puffs + 1; puff++)
        {
            var whim = MathF.Sin(puff * 2.4f + drift);
            painter.Canvas.DrawCircle((puff + drift) * pitch, level - whim * 0.15f * pitch, (0.82f + 0.24f * whim) * pitch,
                paint);
        }
    }
}
