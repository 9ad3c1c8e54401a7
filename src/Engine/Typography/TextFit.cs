namespace Engine.Typography;

/// <summary>What a text does that is too large for its rectangle. With both, it shrinks first.</summary>
[Flags]
public enum TextFit
{
    Overflow = 0,
    Shrink = 1,
    Ellipsis = 2,
}
