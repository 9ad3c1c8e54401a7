using Engine.Authoring;
using SkiaSharp;

namespace Engine.Drawing;

/// <summary>A circle's line, or an arc of it with round ends, just inside the object's rectangle.</summary>
public sealed class Ring : Graphic
{
    [Authored] public float Thickness { get; set => Change(ref field, value); } = 8;

    /// <summary>How much of the circle is drawn, from 0 to 1.</summary>
    [Authored] public float Amount { get; set => Change(ref field, value.Within(0, 1)); } = 1;

    /// <summary>Where the arc begins, in degrees with the clock from twelve.</summary>
    [Authored] public float StartAngle { get; set => Change(ref field, value); }

    /// <summary>The colour of the whole circle behind the arc.</summary>
    [Authored] public Color TrackColor { get; set => Change(ref field, value); } = Color.Clear;

    protected internal override void Draw(Painter painter)
    {
        var line = SKRect.Inflate(painter.Area, -Thickness / 2, -Thickness / 2);
        if (Amount < 1 && TrackColor.A > 0)
            painter.Canvas.DrawOval(line, painter.Stroke(TrackColor.WithAlpha(TrackColor.A * Alpha), Thickness));

        if (Amount == 1)
            painter.Canvas.DrawOval(line, painter.Stroke(Color, Thickness));
        else if (Amount > 0)
            painter.Canvas.DrawArc(line, StartAngle - 90, Amount * 360, useCenter: false, painter.Stroke(Color, Thickness));
    }
}
