using Engine.Authoring;
using SkiaSharp;

namespace Engine.Drawing;

[Flags]
public enum Corners
{
    None = 0,
    TopLeft = 1,
    TopRight = 2,
    BottomRight = 4,
    BottomLeft = 8,
    Top = TopLeft | TopRight,
    Bottom = BottomLeft | BottomRight,
    Left = TopLeft | BottomLeft,
    Right = TopRight | BottomRight,
    All = Top | Bottom,
}

/// <summary>
/// A rectangle with round corners, and the flat layers that give it depth. Lip, edge and border lie inside the object's
/// rectangle; rim, glow and shadow outside. The alpha of its colour fades all of them.
/// </summary>
public sealed class Box : Graphic
{
    private readonly record struct Layer(SKRect Area, float Radius, Color Color);

    // One thread draws, and Skia copies the shape.
    private static readonly SKRoundRect Shape = new();

    /// <summary>The radius of the corners. More than fits makes a pill or a disc.</summary>
    [Authored] public float Radius { get; set => Change(ref field, value); }

    /// <summary>The corners that are round.</summary>
    [Authored] public Corners Corners { get; set => Change(ref field, value); } = Corners.All;

    /// <summary>How far the face stands above its base.</summary>
    [Authored] public float Lip { get; set => Change(ref field, value); }
    [Authored] public Color LipColor { get; set => Change(ref field, value); } = Color.Black;

    /// <summary>How far the face is pushed down onto the lip.</summary>
    [Authored] public float Sink { get; set => Change(ref field, value); }

    /// <summary>The height of a band along the upper edge of the face.</summary>
    [Authored] public float Edge { get; set => Change(ref field, value); }
    [Authored] public Color EdgeColor { get; set => Change(ref field, value); } = Color.White;

    [Authored] public float Border { get; set => Change(ref field, value); }
    [Authored] public Color BorderColor { get; set => Change(ref field, value); } = Color.Black;

    [Authored] public Edges Rim { get; set => Change(ref field, value); }
    [Authored] public Color RimColor { get; set => Change(ref field, value); } = Color.Black;

    /// <summary>How far a band behind the rim reaches out from the rectangle.</summary>
    [Authored] public float Glow { get; set => Change(ref field, value); }
    [Authored] public Color GlowColor { get; set => Change(ref field, value); } = Color.White;

    /// <summary>How far down the shadow falls.</summary>
    [Authored] public float Shadow { get; set => Change(ref field, value); }
    [Authored] public Color ShadowColor { get; set => Change(ref field, value); } = Color.Black.WithAlpha(0.3f);

    protected internal override Rect Bounds =>
        Transform.Rect.Inflate(Math.Max(Math.Max(Glow, Math.Max(Shadow, Sink - Lip)), Math.Max(Rim.Total.X, Rim.Total.Y)));

    protected internal override void Draw(Painter painter)
    {
        Span<Layer> room = stackalloc Layer[7];
        var layers = room[..Stack(painter.Area, room)];
        if (layers.Length == 1 || painter.Alpha * Alpha >= 1)
        {
            foreach (var layer in layers)
                Draw(painter, layer);
            return;
        }

        // Faded, the layers would show through each other: from the front, each keeps those behind it out of its place.
        var saves = painter.Canvas.Save();
        layers.Reverse();
        foreach (var layer in layers)
        {
            Draw(painter, layer);
            painter.Canvas.ClipRoundRect(ShapeOf(layer), SKClipOperation.Difference, antialias: true);
        }
        painter.Canvas.RestoreToCount(saves);
    }

    /// <summary>Back to front.</summary>
    /// <returns>How many there are.</returns>
    private int Stack(SKRect area, Span<Layer> layers)
    {
        var count = 0;
        var face = area with { Top = area.Top + Sink, Bottom = area.Bottom - Lip + Sink };
        var radius = Corners == Corners.All ? Math.Min(Radius, Math.Min(face.Width, face.Height) / 2) : Radius;

        if (Shadow > 0)
            layers[count++] = new(area with { Top = area.Top + Shadow, Bottom = area.Bottom + Shadow }, radius, ShadowColor);
        if (Glow > 0)
            layers[count++] = new(SKRect.Inflate(area, Glow, Glow), radius + Glow, GlowColor);
        if (Rim != default)
            layers[count++] = new(Around(area, Rim), radius + Rim.Left, RimColor);
        if (Lip > Sink)
            layers[count++] = new(area with { Top = area.Top + Lip }, radius, LipColor);
        if (Border > 0)
        {
            layers[count++] = new(face, radius, BorderColor);
            (face, radius) = (SKRect.Inflate(face, -Border, -Border), Math.Max(0, radius - Border));
        }
        if (Edge > 0)
        {
            // No lower than it shows, or its colour would fringe the whole face.
            layers[count++] = new(face with { Bottom = Math.Min(face.Bottom, face.Top + Edge + 2 * radius) }, radius, EdgeColor);
            face.Top += Edge;
        }
        layers[count++] = new(face, radius, Color.WithAlpha(1));
        return count;
    }

    private static SKRect Around(SKRect area, Edges by) =>
        new(area.Left - by.Left, area.Top - by.Top, area.Right + by.Right, area.Bottom + by.Bottom);

    private void Draw(Painter painter, Layer layer)
    {
        if (layer.Area is not { Width: > 0, Height: > 0 })
            return;

        var paint = painter.Fill(layer.Color.WithAlpha(layer.Color.A * Alpha));
        if (Corners == Corners.All)
            painter.Canvas.DrawRoundRect(layer.Area, layer.Radius, layer.Radius, paint);
        else
            painter.Canvas.DrawRoundRect(ShapeOf(layer), paint);
    }

    private SKRoundRect ShapeOf(Layer layer)
    {
        Span<SKPoint> radii = stackalloc SKPoint[4];
        for (var corner = 0; corner < radii.Length; corner++)
            radii[corner] = ((int)Corners >> corner & 1) == 0 ? default : new SKPoint(layer.Radius, layer.Radius);
        Shape.SetRectRadii(layer.Area, radii);
        return Shape;
    }
}
