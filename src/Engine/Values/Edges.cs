namespace Engine;

/// <summary>A distance for each side of a rectangle: a padding, a margin, the border of a nine-slice picture.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public Edges(float all) : this(all, all, all, all) { }

    /// <summary>What the edges take from a width and a height.</summary>
    public Vector2 Total => new(Left + Right, Top + Bottom);
}
