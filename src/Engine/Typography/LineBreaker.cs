namespace Engine.Typography;

/// <summary>The glyphs from <paramref name="Start"/> to <paramref name="End"/>, with the white space that ends them.</summary>
/// <param name="Width">Without that white space.</param>
/// <param name="Size">The largest type size in it.</param>
/// <param name="SplitsWord">It ends inside a word that is too long for any line.</param>
internal readonly record struct Line(int Start, int End, float Width, float Size, bool SplitsWord);

/// <summary>
/// Fills lines greedily, but ends no paragraph with a line of a single word if the line above can spare one. Lines end at white
/// space, after a hyphen or dash, and between the characters of Chinese and Japanese.
/// </summary>
internal static class LineBreaker
{
    /// <summary>A text must fit the width that it asked for, whatever rounding did to that on the way.</summary>
    public const float Tolerance = 0.01f;

    private const string NeverFirst = "、。，．・：；？！ー々」』）】〕〉》ぁぃぅぇぉっゃゅょァィゥェォッャュョ…,.:;?!)]%";
    private const string NeverLast = "「『（【〔〈《([";

    public static void Break(ReadOnlySpan<char> text, ReadOnlySpan<Glyph> glyphs, float width, List<Line> lines)
    {
        lines.Clear();
        for (var start = 0; start < glyphs.Length; start = lines[^1].End)
        {
            lines.Add(Fill(text, glyphs, start, width + Tolerance));
            AvoidSingleLastWord(text, glyphs, width + Tolerance, lines);
        }
    }

    /// <summary>White space that a line may end with; a no-break space is part of its word.</summary>
    public static bool IsSpace(char character) =>
        character is not ('\u00A0' or '\u202F' or '\u2007') && (char.IsWhiteSpace(character) || character == '\u200B');

    private static Line Fill(ReadOnlySpan<char> text, ReadOnlySpan<Glyph> glyphs, int start, float width)
    {
        var line = new Line(start, start, 0, 0, SplitsWord: false);
        Line? toLastBreak = null;
        var pen = 0f;
        for (var index = start; index < glyphs.Length; index++)
        {
            ref readonly var glyph = ref glyphs[index];
            var character = text[glyph.Cluster];
            var isSpace = IsSpace(character);
            pen += glyph.Advance;
            if (!isSpace && line.Width > 0 && glyph.Cluster != glyphs[index - 1].Cluster)
            {
                if (MayBreakBefore(text, glyph.Cluster))
                    toLastBreak = line;
                if (pen > width)
                    return toLastBreak ?? line with { SplitsWord = true };
            }

            line = line with { End = index + 1, Width = isSpace ? line.Width : pen, Size = Math.Max(line.Size, glyph.Size) };
            if (character == '\n')
                break;
        }
        return line;
    }

    /// <summary>
    /// Gives a single word that ends a paragraph the last word of the line above for company, unless that takes more room or makes
    /// the last line the longer of the two.
    /// </summary>
    private static void AvoidSingleLastWord(ReadOnlySpan<char> text, ReadOnlySpan<Glyph> glyphs, float width, List<Line> lines)
    {
        if (lines is not [.., var above, var last] || EndsParagraph(text, glyphs, above) || !EndsParagraph(text, glyphs, last)
            || LastWord(text, glyphs, last) > last.Start)
            return;

        var word = LastWord(text, glyphs, above);
        var shorter = Fill(text, glyphs[..word], above.Start, width);
        var longer = Fill(text, glyphs, word, width);
        var isAsHigh = shorter.Size + longer.Size <= above.Size + last.Size;
        if (longer.End == last.End && longer.Width <= shorter.Width && isAsHigh)
            (lines[^2], lines[^1]) = (shorter, longer);
    }

    private static bool EndsParagraph(ReadOnlySpan<char> text, ReadOnlySpan<Glyph> glyphs, Line line) =>
        line.End == glyphs.Length || text[glyphs[line.End - 1].Cluster] == '\n';

    /// <summary>Where the last word of a line begins.</summary>
    private static int LastWord(ReadOnlySpan<char> text, ReadOnlySpan<Glyph> glyphs, Line line)
    {
        for (var index = line.End - 1; index > line.Start; index--)
        {
            var start = glyphs[index].Cluster;
            if (!IsSpace(text[start]) && start != glyphs[index - 1].Cluster && MayBreakBefore(text, start))
                return index;
        }
        return line.Start;
    }

    private static bool MayBreakBefore(ReadOnlySpan<char> text, int index)
    {
        var (before, after) = (text[index - 1], text[index]);
        if (IsSpace(before))
            return true;
        if (before is '-' or '–' or '—')
            return index > 1 && char.IsLetter(text[index - 2]) && char.IsLetter(after);
        return (IsUnspaced(before) || IsUnspaced(after)) && !NeverFirst.Contains(after) && !NeverLast.Contains(before);
    }

    private static bool IsUnspaced(char character) =>
        character is >= '\u2E80' and <= '\u9FFF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF00' and <= '\uFF9F';
}
