using SkiaSharp;

namespace Engine.Typography;

/// <summary>One shape of a text, in the label's units with y down.</summary>
internal record struct Glyph
{
    public Typeface Typeface { get; set; }

    public ushort Id { get; set; }

    /// <summary>The index of the first character that it stands for.</summary>
    public int Cluster { get; set; }

    /// <summary>The index of its <see cref="StyledText.Spans">span</see>.</summary>
    public int Span { get; set; }

    public float Size { get; set; }

    public float Advance { get; set; }

    /// <summary>The way from the pen to where it is drawn.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>The left end of its stretch of the baseline, once it is placed.</summary>
    public Vector2 Pen { get; set; }

    public bool IsRightToLeft { get; set; }

    /// <summary>Halfway up the capitals.</summary>
    public readonly float Middle => Pen.Y - Typeface.CapHeight * Size / 2;

    public readonly SKPoint BlobPosition
    {
        get
        {
            var position = (Pen + Offset) * (Typeface.BlobSize / Size);
            return new SKPoint(position.X, position.Y);
        }
    }
}
