using Engine.Authoring;

namespace Engine.Drawing;

/// <summary>A rectangle of one colour, with round corners.</summary>
public sealed class Box : Graphic
{
    [Authored] public float Radius { get; set => Change(ref field, value); }

    protected internal override void Draw(Painter painter) =>
        painter.Canvas.DrawRoundRect(painter.Area, Radius, Radius, painter.Fill(Color));
}
