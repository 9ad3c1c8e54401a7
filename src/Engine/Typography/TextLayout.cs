using System.Runtime.InteropServices;

namespace Engine.Typography;

/// <summary>The rectangle that a text is set in, and the rules for it.</summary>
/// <param name="LineHeight">In ems.</param>
/// <param name="SmallestScale">How far the text may shrink.</param>
internal readonly record struct TextFrame(
    Vector2 Size, Alignment Align, bool Wrap, float LineHeight, TextFit Fit, float SmallestScale);

/// <summary>
/// Sets a text in two steps. <see cref="Shape"/> depends on the words and the font; <see cref="Arrange"/> on the rectangle, and
/// can be repeated cheaply. Neither allocates once the buffers have grown.
/// </summary>
internal sealed class TextLayout
{
    private const int ShrinkSteps = 7;

    private readonly List<Glyph> _shaped = [];
    private readonly List<Glyph> _placed = [];
    private readonly List<Line> _lines = [];

    public StyledText Text { get; } = new();

    public Font Font { get; private set; } = null!;

    /// <summary>The glyphs in the order of reading, measured from the frame's upper left.</summary>
    public ReadOnlySpan<Glyph> Glyphs => CollectionsMarshal.AsSpan(_placed);

    /// <summary>The rectangle around all lines.</summary>
    public Rect Extent { get; private set; }

    public int LineCount { get; private set; }

    /// <summary>The scale of the text, below 1 if it had to shrink.</summary>
    public float Scale { get; private set; } = 1;

    public bool IsCut { get; private set; }

    private ReadOnlySpan<Glyph> Shaped => CollectionsMarshal.AsSpan(_shaped);

    public void Shape(ReadOnlySpan<char> source, Font font, float size, bool isRich, bool tabular)
    {
        Font = font;
        Text.Read(size > 0 ? source : [], size, isRich);
        Shaper.Shape(Text, font, tabular, _shaped);
    }

    /// <summary>The room that it takes at its full size, in lines of at most this width.</summary>
    public Vector2 Measure(float width, float lineHeight)
    {
        LineBreaker.Break(Text.Characters, Shaped, width, _lines);
        var room = Vector2.Zero;
        foreach (var line in _lines)
            room = new Vector2(Math.Max(room.X, line.Width), room.Y + line.Size * lineHeight);
        return room;
    }

    public void Arrange(in TextFrame frame)
    {
        Scale = (frame.Fit & TextFit.Shrink) != 0 ? LargestScaleThatFits(frame) : 1;
        var room = frame.Size / Scale;
        var height = Measure(frame.Wrap ? room.X : float.PositiveInfinity, frame.LineHeight).Y;

        var cuts = (frame.Fit & TextFit.Ellipsis) != 0;
        var limit = room + new Vector2(LineBreaker.Tolerance);
        for (LineCount = _lines.Count; cuts && LineCount > 1 && height - Leading(frame) > limit.Y; LineCount--)
            height -= _lines[LineCount - 1].Size * frame.LineHeight;

        _placed.Clear();
        IsCut = false;
        var share = frame.Align.ShareBefore();
        var top = (room.Y - height) * share.Y;
        Extent = new Rect(frame.Size * share, Vector2.Zero);
        for (var index = 0; index < LineCount; index++)
        {
            var (line, first) = (_lines[index], _placed.Count);
            _placed.AddRange(Shaped[line.Start..line.End]);
            var losesLines = index == LineCount - 1 && LineCount < _lines.Count;
            var width = losesLines || cuts && line.Width > limit.X ? EndWithEllipsis(first, room.X) : line.Width;

            var box = new Rect((room.X - width) * share.X, top, width, line.Size * frame.LineHeight);
            var baseline = box.Center.Y + Font.Primary.CapHeight * line.Size / 2;
            Place(CollectionsMarshal.AsSpan(_placed)[first..], new Vector2(box.X, baseline));
            Extent = Extent.Union(new Rect(box.Min * Scale, box.Size * Scale));
            top += box.Height;
        }
    }

    /// <summary>Where the character begins. Those of a ligature share its width.</summary>
    public float OffsetOf(int character)
    {
        var glyphs = Glyphs;
        for (int start = 0, end = 0; start < glyphs.Length; start = end)
        {
            var (first, width) = (glyphs[start], 0f);
            for (; end < glyphs.Length && glyphs[end].Cluster == first.Cluster; end++)
                width += glyphs[end].Advance;

            var next = end < glyphs.Length ? glyphs[end].Cluster : Text.Characters.Length;
            if (character >= next && end < glyphs.Length)
                continue;

            var share = Math.Min(1, (float)(character - first.Cluster) / (next - first.Cluster));
            return first.Pen.X + width * (first.IsRightToLeft ? 1 - share : share);
        }
        return Extent.X;
    }

    /// <summary>The air above the first line and below the last. A text fits if only that stands out.</summary>
    private float Leading(in TextFrame frame) => _lines.Count == 0 ? 0 : _lines[0].Size * Math.Max(0, frame.LineHeight - 1);

    private float LargestScaleThatFits(in TextFrame frame)
    {
        if (Fits(frame, 1))
            return 1;

        var (fitting, tooLarge) = (frame.SmallestScale, 1f);
        for (var step = 0; step < ShrinkSteps; step++)
        {
            var scale = (fitting + tooLarge) / 2;
            (fitting, tooLarge) = Fits(frame, scale) ? (scale, tooLarge) : (fitting, scale);
        }
        return fitting;
    }

    private bool Fits(in TextFrame frame, float scale)
    {
        var room = frame.Size / scale;
        var needed =
            Measure(frame.Wrap ? room.X : float.PositiveInfinity, frame.LineHeight) - new Vector2(LineBreaker.Tolerance);
        return needed.X <= room.X && needed.Y - Leading(frame) <= room.Y && !_lines.Exists(static line => line.SplitsWord);
    }

    /// <summary>Shortens the line that was added last.</summary>
    /// <returns>Its new width.</returns>
    private float EndWithEllipsis(int first, float room)
    {
        var (end, width, pen) = (first, 0f, 0f);
        for (var index = first; index < _placed.Count; index++)
        {
            var glyph = _placed[index];
            pen += glyph.Advance;
            if (pen + Ellipsis(glyph).Advance > room)
                break;

            var endsCluster = index == _placed.Count - 1 || _placed[index + 1].Cluster != glyph.Cluster;
            if (endsCluster && !LineBreaker.IsSpace(Text.Characters[glyph.Cluster]))
                (end, width) = (index + 1, pen);
        }

        var ellipsis = Ellipsis(_placed[Math.Max(first, end - 1)]);
        _placed.RemoveRange(end, _placed.Count - end);
        _placed.Add(ellipsis);
        IsCut = true;
        return width + ellipsis.Advance;
    }

    private Glyph Ellipsis(Glyph after) =>
        Shaper.Alone(after with { Typeface = Font.TypefaceFor("…"), IsRightToLeft = false }, '…');

    private void Place(Span<Glyph> line, Vector2 pen)
    {
        for (var start = 0; start < line.Length;)
        {
            var end = line[start].IsRightToLeft ? EndOfRightToLeft(line, start) : start + 1;
            for (var index = end - 1; index >= start; index--)
            {
                ref var glyph = ref line[index];
                glyph.Pen = pen * Scale;
                pen.X += glyph.Advance;
                glyph = glyph with { Size = glyph.Size * Scale, Advance = glyph.Advance * Scale, Offset = glyph.Offset * Scale };
            }
            start = end;
        }
    }

    // Enough for a name in Hebrew or Arabic inside a line that runs from left to right.
    private int EndOfRightToLeft(ReadOnlySpan<Glyph> line, int start)
    {
        var end = start;
        for (var index = start; index < line.Length; index++)
        {
            if (line[index].IsRightToLeft)
                end = index + 1;
            else if (char.IsLetterOrDigit(Text.Characters[line[index].Cluster]))
                break;
        }
        return end;
    }
}
