using Engine.Authoring;
using SkiaSharp;

namespace Engine.Drawing;

public enum WashDirection { Down, Right, Outwards }

/// <summary>Colours that run into each other across the object's rectangle: a scrim, a sky, a glow.</summary>
public sealed class Wash : Graphic
{
    private static readonly Rect UnitSquare = new(0, 0, 1, 1);

    private Gradient? _gradient;

    /// <summary>The colours, at even distances. Of its own <see cref="Graphic.Color"/>, only the alpha counts.</summary>
    [Authored] public Color[] Colors { get; set => Reshade(ref field, value); } = [];

    [Authored] public WashDirection Direction { get; set => Reshade(ref field, value); }

    [Authored] public float Radius { get; set => Change(ref field, value); }

    protected override void OnDestroyed() => _gradient?.Picture.Release();

    protected internal override void Draw(Painter painter)
    {
        var (width, height) = (painter.Area.Width, painter.Area.Height);
        if (Colors.Length == 0 || width <= 0 || height <= 0)
            return;

        // In software a gradient costs fifty times as much as a copy of its pixels.
        _gradient ??= new Gradient(Shade());
        if (painter.IsInSoftware && Radius <= 0)
        {
            painter.DrawPicture(_gradient.Picture, painter.Area, Color.White.WithAlpha(Alpha));
            return;
        }

        var paint = painter.Fill(Color);
        paint.Shader = _gradient.Shader;
        painter.Canvas.Scale(width, height);
        painter.Canvas.DrawRoundRect(UnitSquare.ToSkia(), Radius / width, Radius / height, paint);
    }

    private SKShader Shade()
    {
        var colors = Array.ConvertAll(Colors, color => color.ToSkia());
        var end = Direction == WashDirection.Down ? new SKPoint(0, 1) : new SKPoint(1, 0);
        return Direction == WashDirection.Outwards
            ? SKShader.CreateRadialGradient(new SKPoint(0.5f, 0.5f), 0.5f, colors, SKShaderTileMode.Clamp)
            : SKShader.CreateLinearGradient(default, end, colors, SKShaderTileMode.Clamp);
    }

    private void Reshade<T>(ref T stored, T value)
    {
        if (!Change(ref stored, value))
            return;

        _gradient?.Picture.Release();
        _gradient = null;
    }

    /// <summary>
    /// A gradient in a unit square, so that one serves every size. The shader is left to the collector: another thread may be
    /// painting it.
    /// </summary>
    private sealed record Gradient(SKShader Shader)
    {
        public Picture Picture { get; } = new(UnitSquare, canvas =>
        {
            using var paint = new SKPaint { Shader = Shader };
            canvas.DrawPaint(paint);
        });
    }
}
