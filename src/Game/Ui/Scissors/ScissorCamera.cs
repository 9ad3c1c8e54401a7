using Engine.Drawing;

namespace Game.Ui;

/// <summary>
/// Shows only a rectangle of what is below it, and leaves all of that where it is. Measures are pixels of the screen.
/// </summary>
public class ScissorCamera : Mask
{
    private Rect _scissorRect;

    /// <summary>What it would show without the scissors: its object's rectangle.</summary>
    public Rect CameraRect => Transform.WorldRect;

    /// <summary>Reads as the whole pixels of it that lie within <see cref="CameraRect"/>.</summary>
    public Rect ScissorRect
    {
        get
        {
            var inside = _scissorRect.Intersect(CameraRect);
            var (min, size) = (Vector2.Truncate(inside.Min), Vector2.Round(inside.Size));
            return new Rect(Vector2.Max(min, Vector2.Zero), Vector2.Max(size, Vector2.Zero));
        }
        set => Change(ref _scissorRect, value);
    }

    /// <summary>If not, nothing is cut off.</summary>
    public bool IsValidRect => !ScissorRect.IsEmpty;

    protected override Rect Window => ScissorRect is { IsEmpty: false } cut
        ? Rect.FromCorners(Transform.ToLocal(cut.Min), Transform.ToLocal(cut.Max))
        : base.Window;
}
