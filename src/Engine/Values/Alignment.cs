namespace Engine;

/// <summary>Where something stands in a rectangle that leaves it room: a text in its label, the children of a group.</summary>
public enum Alignment
{
    TopLeft, Top, TopRight,
    Left, Center, Right,
    BottomLeft, Bottom, BottomRight,
}

internal static class AlignmentExtensions
{
    /// <summary>How much of the spare room lies to the left of it, and above it: 0, a half or 1.</summary>
    public static Vector2 ShareBefore(this Alignment alignment) => new Vector2((int)alignment % 3, (int)alignment / 3) / 2;
}
