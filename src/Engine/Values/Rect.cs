/*
 * Keeps a corner and a size, and does its set operations on corners. Nothing normalises the size,
 * so it can be negative, and IsEmpty counts that as empty.
 */
namespace Engine;

/// <summary>An upright rectangle: its smallest corner and its size.</summary>
public record struct Rect(float X, float Y, float Width, float Height)
{
    public Rect(Vector2 min, Vector2 size) : this(min.X, min.Y, size.X, size.Y) { }

    public readonly Vector2 Min => new(X, Y);
    public readonly Vector2 Max => Min + Size;
    public readonly Vector2 Size => new(Width, Height);
    public readonly Vector2 Center => Min + Size / 2;
    /// <summary>
    /// Negated, so that a NaN size counts as empty too.
    /// </summary>
    public readonly bool IsEmpty => !(Width > 0 && Height > 0);

    public static Rect FromCorners(Vector2 min, Vector2 max) => new(min, max - min);

    public readonly bool Contains(Vector2 point) =>
        point.X >= X && point.X < X + Width && point.Y >= Y && point.Y < Y + Height;

    public readonly bool Overlaps(Rect other) => !Intersect(other).IsEmpty;

    /// <summary>
    /// Rectangles that lie apart give a negative size: spans 0 to 10 and 15 to 20 give a width of
    /// 10 − 15 = −5, which Overlaps relies on.
    /// </summary>
    public readonly Rect Intersect(Rect other) => FromCorners(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));

    public readonly Rect Union(Rect other) => FromCorners(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));

    public readonly Rect Inflate(float by) => new(X - by, Y - by, Width + 2 * by, Height + 2 * by);

    /// <summary>The smallest upright rectangle around this one after <paramref name="matrix"/> has moved it.</summary>
    public readonly Rect Transformed(in Matrix3x2 matrix)
    {
        var center = Vector2.Transform(Center, matrix);
        // Each side turns into a vector, and their absolute parts add up to the new extent: 4 × 2
        // after a quarter turn is 2 × 4. The translation acts through the centre alone.
        var size = Vector2.Abs(new Vector2(matrix.M11, matrix.M12) * Width)
            + Vector2.Abs(new Vector2(matrix.M21, matrix.M22) * Height);
        return new Rect(center - size / 2, size);
    }

    public override readonly string ToString() => FormattableString.Invariant($"({X}, {Y}, {Width} × {Height})");
}
