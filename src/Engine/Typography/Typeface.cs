using System.Text;
using Engine.Assets;
using SkiaSharp;
using SkiaSharp.HarfBuzz;
using HarfBuzz = HarfBuzzSharp;

namespace Engine.Typography;

/// <summary>
/// One font file, with its shaper and its glyphs ready to draw. Its measures are in ems: multiply by the size.
/// </summary>
public sealed class Typeface : Asset, IFileAsset<Typeface>
{
    /// <summary>
    /// All blobs are made at this size and scaled by the canvas. Without hinting that looks the same, and one cache serves
    /// every size.
    /// </summary>
    internal const float BlobSize = 64;

    private static readonly HarfBuzz.Buffer Buffer = new();
    private static readonly SKTextBlobBuilder Builder = new();

    private readonly SKFont _font;
    private readonly HarfBuzz.Font _shaper;
    private readonly float _emsPerUnit;
    private readonly Dictionary<int, (ushort Id, float Advance)> _nominal = [];
    private readonly Dictionary<ushort, SKTextBlob> _blobs = [];

    internal Typeface(SKTypeface typeface)
    {
        _font = new SKFont(typeface, BlobSize)
        {
            Hinting = SKFontHinting.None,
            Edging = SKFontEdging.Antialias,
            Subpixel = true,
            LinearMetrics = true,
            BaselineSnap = false,
        };

        using var data = typeface.OpenStream(out var index).ToHarfBuzzBlob();
        using var face = new HarfBuzz.Face(data, index);
        _shaper = new HarfBuzz.Font(face);
        _emsPerUnit = 1f / face.UnitsPerEm;
        CapHeight = _font.Metrics.CapHeight / BlobSize;
        FigureWidth = "0123456789".Max(figure => Nominal(figure).Advance);
    }

    public static string[] Extensions { get; } = [".ttf", ".otf"];

    public float CapHeight { get; }

    /// <summary>The width of the widest figure: the cell that each one gets in a running number.</summary>
    public float FigureWidth { get; }

    public static Typeface Read(AssetFile file)
    {
        using var data = SKData.CreateCopy(file.ReadBytes());
        return new Typeface(SKTypeface.FromData(data) ?? throw new InvalidDataException("It is no TrueType or OpenType font."));
    }

    /// <summary>Whether it has every character of the cluster that shows.</summary>
    internal bool Covers(ReadOnlySpan<char> cluster)
    {
        foreach (var rune in cluster.EnumerateRunes())
        {
            if (Nominal(rune.Value).Id == 0 && !IsInvisible(rune))
                return false;
        }
        return true;
    }

    /// <summary>The glyph of a character that stands alone; 0 if there is none.</summary>
    internal (ushort Id, float Advance) Nominal(int character)
    {
        if (_nominal.TryGetValue(character, out var known))
            return known;

        _shaper.TryGetNominalGlyph(character, out var id);
        return _nominal[character] = ((ushort)id, _shaper.GetHorizontalGlyphAdvance(id) * _emsPerUnit);
    }

    /// <summary>Adds the glyphs for a part of the text, in the order of reading.</summary>
    /// <param name="model">What the glyphs have in common; its cluster is where the part starts.</param>
    internal void Shape(ReadOnlySpan<char> text, int end, in Glyph model, List<Glyph> glyphs)
    {
        Buffer.ClearContents();
        Buffer.AddUtf16(text, model.Cluster, end - model.Cluster);
        Buffer.GuessSegmentProperties();
        _shaper.Shape(Buffer);
        var isRightToLeft = Buffer.Direction == HarfBuzz.Direction.RightToLeft;
        if (isRightToLeft)
            Buffer.Reverse();

        var shapes = Buffer.GetGlyphInfoSpan();
        var places = Buffer.GetGlyphPositionSpan();
        var scale = model.Size * _emsPerUnit;
        var space = Nominal(' ');
        for (var index = 0; index < shapes.Length; index++)
        {
            // A font may kern a space before a V until the two words touch.
            var least = shapes[index].Codepoint == space.Id ? space.Advance * model.Size : 0;
            glyphs.Add(model with
            {
                Id = (ushort)shapes[index].Codepoint,
                Cluster = (int)shapes[index].Cluster,
                Advance = Math.Max(least, places[index].XAdvance * scale),
                Offset = new Vector2(places[index].XOffset, -places[index].YOffset) * scale,
                IsRightToLeft = isRightToLeft,
            });
        }
    }

    /// <summary>One glyph at the origin. It is kept: do not dispose it.</summary>
    internal SKTextBlob BlobOf(ushort id) =>
        _blobs.TryGetValue(id, out var blob) ? blob : _blobs[id] = CreateBlob([new Glyph { Id = id, Size = BlobSize }]);

    /// <summary>Placed glyphs of one size, in a space where that size is <see cref="BlobSize"/>.</summary>
    internal SKTextBlob CreateBlob(ReadOnlySpan<Glyph> glyphs)
    {
        var run = Builder.AllocateRawPositionedRun(_font, glyphs.Length);
        for (var index = 0; index < glyphs.Length; index++)
        {
            run.Glyphs[index] = glyphs[index].Id;
            run.Positions[index] = glyphs[index].BlobPosition;
        }
        return Builder.Build()!;
    }

    private static bool IsInvisible(Rune rune) =>
        Rune.GetUnicodeCategory(rune) == System.Globalization.UnicodeCategory.Format || rune.Value is >= 0xFE00 and <= 0xFE0F;
}
