/*
 * Recomputes the scissors from the current camera rectangle in each late frame, so a resize or a
 * changed setting needs no call.
 */
namespace Game.Ui;

/// <summary>Cuts off both ends of a picture that would be longer than a given proportion.</summary>
public class ScissorAspectCamera : ScissorCamera
{
    public const int DefaultAspectMin = 9;
    public const int DefaultAspectMax = 18;

    [Authored] private bool _ConstrainToAspectRatio = true;
    [Authored] private int _AspectMin = DefaultAspectMin;
    [Authored] private int _AspectMax = DefaultAspectMax;

    /// <summary>
    /// Swapped bounds are put in order; at least 1, because Constrain divides by it.
    /// </summary>
    public int AspectMin => Math.Max(1, Math.Min(_AspectMin, _AspectMax));

    public int AspectMax => Math.Max(_AspectMin, _AspectMax);

    protected override void OnLateFrame() => ScissorRect = _ConstrainToAspectRatio ? Constrain(CameraRect) : CameraRect;

    private Rect Constrain(Rect full)
    {
        var size = Vector2.Round(full.Size);
        // At 9 to 18, a picture of 1080 by 2400 keeps 2160 and loses 120 at each end.
        var longest = (int)Math.Min(size.X, size.Y) * AspectMax / AspectMin;
        var cut = Vector2.Min(size, new Vector2(longest));
        return new Rect(Vector2.Round(full.Min) + Vector2.Truncate((size - cut) / 2), cut);
    }
}
