using Engine.Authoring;
using SkiaSharp;

namespace Engine.Drawing;

/// <summary>The line of a rectangle with round corners, just inside the object's rectangle, with nothing in it.</summary>
public sealed class Outline : Graphic
{
    [Authored] public float Thickness { get; set => Change(ref field, value); } = 4;

    /// <summary>The radius of the corners, at the outside of the line.</summary>
    [Authored] public float Radius { get; set => Change(ref field, value); }

    protected internal override void Draw(Painter painter)
    {
        var radius = Math.Max(0, Radius - Thickness / 2);
        var line = SKRect.Inflate(painter.Area, -Thickness / 2, -Thickness / 2);
        painter.Canvas.DrawRoundRect(line, radius, radius, painter.Stroke(Color, Thickness));
    }
}
