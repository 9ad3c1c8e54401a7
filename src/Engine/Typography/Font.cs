using System.Text;
using Engine.Authoring;
using SkiaSharp;

namespace Engine.Typography;

/// <summary>
/// One weight of a type family: a chain of typefaces, of which the first that has a character sets it. What none of them has
/// (a player's name may be in any script) is looked for among the fonts of the computer.
/// </summary>
public sealed class Font : DataAsset
{
    private static readonly Dictionary<Rune, Typeface?> InstalledByCharacter = [];
    private static readonly Dictionary<string, Typeface> InstalledByFamily = [];

    /// <summary>The font for labels that name none: that of the theme's style "body".</summary>
    public static Font Default => Runtime.Assets.Load<Font>(
        Theme.Current.Styles.GetValueOrDefault("body")?.Attribute("font")?.Value
        ?? throw new InvalidOperationException("A label names no font, and the theme has no style \"body\" with one."));

    [Authored(Required = true)] public Typeface[] Typefaces { get; set; } = [];

    /// <summary>What <c>&lt;b&gt;</c> changes to. Without one, the letters are thickened.</summary>
    [Authored] public Font? Bold { get; set; }

    /// <summary>The typeface that lines are measured by.</summary>
    public Typeface Primary => Typefaces[0];

    protected override void OnLoaded()
    {
        if (Typefaces.Length == 0)
            throw new FormatException("Expected at least one typeface.");
    }

    /// <summary>A letter and its marks are always set in one typeface.</summary>
    internal Typeface TypefaceFor(ReadOnlySpan<char> cluster)
    {
        if (FirstThatCovers(cluster) is { } whole)
            return whole;

        Rune.DecodeFromUtf16(cluster, out var letter, out var length);
        return FirstThatCovers(cluster[..length]) ?? Installed(letter) ?? Primary;
    }

    private Typeface? FirstThatCovers(ReadOnlySpan<char> characters)
    {
        foreach (var typeface in Typefaces)
        {
            if (typeface.Covers(characters))
                return typeface;
        }
        return null;
    }

    private static Typeface? Installed(Rune character)
    {
        if (InstalledByCharacter.TryGetValue(character, out var typeface))
            return typeface;

        if (SKFontManager.Default.MatchCharacter(character.Value) is { } match
            && !InstalledByFamily.TryGetValue(match.FamilyName, out typeface))
            typeface = InstalledByFamily[match.FamilyName] = new Typeface(match);
        return InstalledByCharacter[character] = typeface;
    }
}
