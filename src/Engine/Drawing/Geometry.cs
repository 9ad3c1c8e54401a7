namespace Engine.Drawing;

public static class Geometry
{
    /// <summary>How long one unit becomes along each axis.</summary>
    public static Vector2 Stretch(this in Matrix3x2 m) =>
        new(new Vector2(m.M11, m.M12).Length(), new Vector2(m.M21, m.M22).Length());

    /// <summary>Neither turned nor mirrored.</summary>
    public static bool IsUpright(this in Matrix3x2 m) =>
        m is { M11: > 0, M22: > 0 } && Math.Abs(m.M12) + Math.Abs(m.M21) < 1e-5f;

    /// <summary>Whether anything can be seen at this scale.</summary>
    internal static bool IsSizable(this Vector2 scale) =>
        scale is { X: > 0.001f, Y: > 0.001f } && float.IsFinite(scale.X + scale.Y);

    /// <summary>The matrix that lays one rectangle onto the other.</summary>
    public static Matrix3x2 MapTo(this Rect from, Rect to) =>
        Matrix3x2.CreateTranslation(-from.Min) * Matrix3x2.CreateScale(to.Size / from.Size)
        * Matrix3x2.CreateTranslation(to.Min);

    /// <summary>Where something of this size goes, in the middle of the area.</summary>
    public static Rect Place(this Rect area, Vector2 size, PictureFit fit)
    {
        var ratio = area.Size / size;
        var fitted = fit switch
        {
            PictureFit.Contain => size * Math.Min(ratio.X, ratio.Y),
            PictureFit.Cover => size * Math.Max(ratio.X, ratio.Y),
            _ => area.Size,
        };
        return new Rect(area.Center - fitted / 2, fitted);
    }
}

public enum PictureFit
{
    Stretch,

    /// <summary>Makes it as large as fits, in its own proportions.</summary>
    Contain,

    /// <summary>Makes it just large enough to fill the rectangle, in its own proportions; the rest is cut off.</summary>
    Cover,
}
