using Engine.Authoring;
using SkiaSharp;

namespace Engine.Drawing;

/// <summary>Cuts off whatever reaches out of the object's rectangle, for the eye and for the pointer.</summary>
public class Mask : Visual
{
    private SKRoundRect? _shape;

    [Authored] public float Radius { get; set => Change(ref field, value); }

    /// <summary>The next mask above, as the draw list last found it.</summary>
    internal Mask? Outer { get; set; }

    /// <summary>The part of the screen that this mask and those around it leave, at most.</summary>
    internal Rect Opening => Outer is null ? OnScreen : OnScreen.Intersect(Outer.Opening);

    /// <summary>Whether it leaves all of its <see cref="Opening"/>: no mask here is rounded or turned.</summary>
    internal bool IsRectangular => Radius <= 0 && Transform.LocalToWorld.IsUpright() && (Outer?.IsRectangular ?? true);

    /// <summary>What it leaves, in the transform's space.</summary>
    protected virtual Rect Window => Transform.Rect;

    private Rect OnScreen => Window.Transformed(Transform.LocalToWorld);

    protected override void OnDestroyed() => _shape?.Dispose();

    internal bool Shows(Vector2 point) =>
        Transform.Contains(point) && Window.Contains(Transform.ToLocal(point)) && (Outer?.Shows(point) ?? true);

    internal void Clip(Painter painter)
    {
        Outer?.Clip(painter);
        painter.Enter(Transform);
        var (whole, window) = (Transform.Rect, Window);
        var area = SKRect.Create(window.X - whole.X, whole.Max.Y - window.Max.Y, window.Width, window.Height);
        if (Radius <= 0)
        {
            painter.Canvas.ClipRect(area);
            return;
        }

        (_shape ??= new SKRoundRect()).SetRect(area, Radius, Radius);
        painter.Canvas.ClipRoundRect(_shape, antialias: true);
    }
}
