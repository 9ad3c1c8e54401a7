using System.Globalization;

namespace Engine.Typography;

/// <summary>
/// Turns characters into glyphs: cuts a text into the longest stretches that one typeface can shape, and shapes those.
/// </summary>
internal static class Shaper
{
    /// <summary>The room for an inline picture, in ems.</summary>
    public const float PictureSize = 1.2f;

    /// <param name="tabular">Every figure stands in the middle of a cell of one width.</param>
    public static void Shape(StyledText text, Font font, bool tabular, List<Glyph> glyphs)
    {
        glyphs.Clear();
        var characters = text.Characters;
        for (var span = 0; span < text.Spans.Length; span++)
        {
            var (start, end, style) = text.Spans[span];
            var weight = style.Bold ? font.Bold ?? font : font;
            while (start < end)
            {
                var model = new Glyph { Typeface = weight.Primary, Cluster = start, Span = span, Size = style.Size };
                if (style.Picture is not null)
                    glyphs.Add(Blank(model, PictureSize * style.Size));
                else if (IsBlank(characters[start]))
                    glyphs.Add(Blank(model, characters[start] == '\t' ? style.Size : 0));
                else if (tabular && char.IsAsciiDigit(characters[start]))
                    glyphs.Add(InCell(Alone(model, characters[start])));
                else
                {
                    start = ShapeStretch(characters[..end], weight, tabular, model, glyphs);
                    continue;
                }
                start++;
            }
        }
    }

    /// <summary>The glyph of a character that has no neighbours to be shaped with.</summary>
    public static Glyph Alone(Glyph model, char character)
    {
        var (id, advance) = model.Typeface.Nominal(character);
        return model with { Id = id, Advance = advance * model.Size, Offset = default };
    }

    /// <summary>Whether it has no glyph. A zero-width space only allows a new line, but few typefaces know it.</summary>
    private static bool IsBlank(char character) => char.IsControl(character) || character == '\u200B';

    private static Glyph Blank(Glyph model, float width) => Alone(model, ' ') with { Advance = width };

    private static Glyph InCell(Glyph figure)
    {
        var cell = figure.Typeface.FigureWidth * figure.Size;
        return figure with { Advance = cell, Offset = new Vector2((cell - figure.Advance) / 2, 0) };
    }

    /// <returns>Where the stretch ends.</returns>
    private static int ShapeStretch(ReadOnlySpan<char> characters, Font font, bool tabular, Glyph model, List<Glyph> glyphs)
    {
        var end = model.Cluster;
        do
        {
            var cluster = characters.Slice(end, StringInfo.GetNextTextElementLength(characters[end..]));
            var typeface = font.TypefaceFor(cluster);
            if (end > model.Cluster && typeface != model.Typeface)
                break;

            model.Typeface = typeface;
            end += cluster.Length;
        }
        while (end < characters.Length && !IsBlank(characters[end]) && !(tabular && char.IsAsciiDigit(characters[end])));

        // Mostly the point or the colon of a running number, which is not worth a call of the shaper.
        if (characters[model.Cluster..end] is [var only] && char.IsAscii(only))
            glyphs.Add(Alone(model, only));
        else
            model.Typeface.Shape(characters, end, model, glyphs);
        return end;
    }
}
