using Engine.Drawing;

namespace Engine.Typography;

/// <summary>What the tags around a character ask for.</summary>
/// <param name="Size">In the label's units.</param>
/// <param name="Picture">What the character stands for.</param>
internal readonly record struct TextStyle(
    float Size, Color? Color = null, bool Bold = false, bool Italic = false, bool Underline = false,
    string? Link = null, Picture? Picture = null);

/// <summary>A stretch of characters with one style.</summary>
internal readonly record struct TextSpan(int Start, int End, TextStyle Style);
