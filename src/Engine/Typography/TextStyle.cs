namespace Engine.Typography;

/// <summary>What the tags around a character ask for. The default is the label's own look.</summary>
/// <param name="Size">In the label's units.</param>
/// <param name="Picture">The name of the picture that the character stands for.</param>
internal readonly record struct TextStyle(
    float Size, Color? Color = null, bool Bold = false, bool Italic = false, bool Underline = false, string? Link = null, string? Picture = null);

/// <summary>A stretch of characters with one style.</summary>
internal readonly record struct TextSpan(int Start, int End, TextStyle Style);
