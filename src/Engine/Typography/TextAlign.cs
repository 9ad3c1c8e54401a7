namespace Engine.Typography;

/// <summary>Where a text stands in its rectangle. A line's middle is the middle of its capitals.</summary>
public enum TextAlign
{
    TopLeft, Top, TopRight,
    Left, Center, Right,
    BottomLeft, Bottom, BottomRight,
}
