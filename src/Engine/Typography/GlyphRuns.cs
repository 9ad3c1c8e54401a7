/*
 * Cuts the placed glyphs of a layout into runs and paints them through the painter's canvas. The
 * first Draw after Clear makes the runs, and later passes, such as an outline and then the fill,
 * share them and their blobs. Each run goes either to the text path, which scales from blob units
 * and may slant, thicken or underline, or to the picture path. Runs hold indices into the layout's
 * glyphs, so Clear must come between a change of layout and the next Draw.
 */
using System.Runtime.InteropServices;
using Engine.Drawing;
using SkiaSharp;

namespace Engine.Typography;

/// <summary>
/// Draws a layout, run by run: glyphs of one line, typeface and style. A run keeps its blob until the layout changes. Text that
/// changes all the time is drawn from the typeface's single glyphs instead, which takes more calls but makes nothing new.
/// </summary>
internal sealed class GlyphRuns(TextLayout layout)
{
    // In ems.
    private const float Slant = 0.2f;
    private const float Thickening = 0.035f;
    private const float UnderlineDrop = 0.12f;
    private const float UnderlineWidth = 0.07f;

    private record struct Run(int Start, int End, SKTextBlob? Blob);

    /// <summary>How one pass over the text is drawn.</summary>
    /// <param name="Visible">Only the characters before this index are.</param>
    /// <param name="Outline">Above 0, the pass is an outline that wide, all in the one colour.</param>
    public readonly record struct Ink(Color Color, int Visible, bool KeepsBlobs, float Outline = 0);

    private readonly List<Run> _runs = [];

    /// <summary>Call it when the layout has changed.</summary>
    public void Clear()
    {
        foreach (var run in _runs)
            run.Blob?.Dispose();
        _runs.Clear();
    }

    public void Draw(Painter painter, in Ink ink)
    {
        if (_runs.Count == 0)
            Split();

        // By reference, so that a blob made below is stored in the list and not in a copy.
        foreach (ref var run in CollectionsMarshal.AsSpan(_runs))
        {
            var glyphs = layout.Glyphs[run.Start..run.End];
            var shown = glyphs;
            while (!shown.IsEmpty && shown[^1].Cluster >= ink.Visible)
                shown = shown[..^1];
            // Later runs hold later characters, so the pass ends here.
            if (shown.IsEmpty)
                break;

            // A blob holds its whole run, so a run that is partly visible is drawn glyph by glyph.
            var isWhole = ink.KeepsBlobs && shown.Length == glyphs.Length;
            if (layout.Text.Spans[glyphs[0].Span].Style.Picture is not { } picture)
                Draw(painter, ink, shown, isWhole ? run.Blob ??= glyphs[0].Typeface.CreateBlob(glyphs) : null);
            else if (ink.Outline == 0)
                DrawPictures(painter, picture, shown, ink.Color.A);
        }
        painter.Canvas.SetMatrix(painter.Matrix.ToSkia());
    }

    private void Split()
    {
        var glyphs = layout.Glyphs;
        // The end goes one past the last glyph to close the last run: five glyphs with a new style
        // at 3 give 0..3 and 3..5.
        for (int start = 0, end = 1; end <= glyphs.Length; end++)
        {
            if (end < glyphs.Length && GoTogether(glyphs[start], glyphs[end]))
                continue;

            _runs.Add(new Run(start, end, null));
            start = end;
        }

        static bool GoTogether(in Glyph a, in Glyph b) => a.Span == b.Span && a.Typeface == b.Typeface && a.Pen.Y == b.Pen.Y;
    }

    private void Draw(Painter painter, in Ink ink, ReadOnlySpan<Glyph> glyphs, SKTextBlob? blob)
    {
        ref readonly var first = ref glyphs[0];
        var style = layout.Text.Spans[first.Span].Style;
        var paint = painter.Fill(ink.Outline == 0 && style.Color is { } own ? own.WithAlpha(own.A * ink.Color.A) : ink.Color);
        // Comes before the stroke is set, which would thicken the line too.
        if (style.Underline && ink.Outline == 0)
            Underline(painter, glyphs, paint);

        var scale = first.Size / Typeface.BlobSize;
        // In blob units, hence the division by the scale. Half a stroke falls inside the letter,
        // so an outline of 3 needs a stroke of 6.
        var stroke = 2 * ink.Outline / scale + (style.Bold && layout.Font.Bold is null ? Thickening * Typeface.BlobSize : 0);
        if (stroke > 0)
            (paint.Style, paint.StrokeWidth, paint.StrokeJoin) = (SKPaintStyle.StrokeAndFill, stroke, SKStrokeJoin.Round);

        var slant = style.Italic ? Slant : 0;
        // The last term cancels the slant at the baseline, which all glyphs of a run share: a
        // point 10 above it moves 2 to the right, one on it stays.
        var fromBlob = new Matrix3x2(scale, 0, -slant * scale, scale, slant * first.Pen.Y, 0);
        painter.Canvas.SetMatrix((fromBlob * painter.Matrix).ToSkia());
        if (blob is not null)
        {
            painter.Canvas.DrawText(blob, 0, 0, paint);
            return;
        }

        foreach (ref readonly var glyph in glyphs)
        {
            var at = glyph.BlobPosition;
            painter.Canvas.DrawText(glyph.Typeface.BlobOf(glyph.Id), at.X, at.Y, paint);
        }
    }

    private static void DrawPictures(Painter painter, Picture picture, ReadOnlySpan<Glyph> places, float alpha)
    {
        painter.Canvas.SetMatrix(painter.Matrix.ToSkia());
        foreach (ref readonly var place in places)
        {
            var square = new Rect(place.Pen.X, place.Middle - place.Advance / 2, place.Advance, place.Advance);
            painter.DrawPicture(picture, square.Place(picture.Size, PictureFit.Contain).ToSkia(), Color.White.WithAlpha(alpha));
        }
    }

    private void Underline(Painter painter, ReadOnlySpan<Glyph> glyphs, SKPaint paint)
    {
        // Takes the extremes, as pens need not ascend where text runs right to left.
        var (left, right) = (float.MaxValue, float.MinValue);
        foreach (ref readonly var glyph in glyphs)
            (left, right) = (Math.Min(left, glyph.Pen.X), Math.Max(right, glyph.Pen.X + glyph.Advance));

        // The space at which a line was broken hangs out of it.
        if (LineBreaker.IsSpace(layout.Text.Characters[glyphs[^1].Cluster]) && EndsLine(glyphs[^1]))
            right -= glyphs[^1].Advance;

        var (top, width) = (glyphs[0].Pen.Y + UnderlineDrop * glyphs[0].Size, UnderlineWidth * glyphs[0].Size);
        painter.Canvas.SetMatrix(painter.Matrix.ToSkia());
        painter.Canvas.DrawRect(new SKRect(left, top, right, top + width), paint);
    }

    private bool EndsLine(in Glyph last)
    {
        foreach (ref readonly var glyph in layout.Glyphs)
        {
            // The first glyph of a later character tells: on another baseline, the line was broken
            // here.
            if (glyph.Cluster > last.Cluster)
                return glyph.Pen.Y != last.Pen.Y;
        }
        return true;
    }
}
