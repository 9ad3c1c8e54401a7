using Engine.Assets;
using Engine.Drawing.Svg;
using SkiaSharp;

namespace Engine.Drawing;

/// <summary>
/// Something to show: an SVG or PNG file, a symbol or a group of an SVG file ("file#id"), or a painting made by code. Whatever
/// it is, it is rasterised once for each size at which it is seen. Its coordinates are those of its file: y points down.
/// </summary>
public sealed class Picture : Asset, IFileAsset<Picture>
{
    private const string PlaceholderName = "(missing picture)";

    private readonly Dictionary<string, Picture?> _parts = [];
    private readonly Dictionary<string, Cutout> _cuts = [];
    private readonly List<Picture> _pieces = [];
    private SvgReader? _file;
    private AssetFile? _origin;

    /// <param name="paint">Draws within the bounds. It may be called on several threads at once.</param>
    public Picture(Rect bounds, Action<SKCanvas> paint)
    {
        Bounds = bounds;
        Rasters = new RasterSet(bounds, paint) { Owner = this };
    }

    internal Picture(Rect bounds, SvgNode node) : this(bounds, node.Paint) => Svg = node;

    public static string[] Extensions { get; } = [".svg", ".png"];

    /// <summary>A crossed-out square that nobody could take for art.</summary>
    public static Picture Placeholder => new(new Rect(0, 0, 64, 64), static canvas =>
    {
        using var paint = new SKPaint { Color = SKColors.Magenta, IsAntialias = true, StrokeWidth = 5 };
        canvas.DrawRect(0, 0, 64, 64, paint);
        paint.Color = SKColors.Black;
        canvas.DrawLine(0, 0, 64, 64, paint);
        canvas.DrawLine(64, 0, 0, 64, paint);
    })
    { Name = PlaceholderName };

    public bool IsPlaceholder => Name == PlaceholderName;

    /// <summary>
    /// The area that it covers: of a file or a symbol, all from the origin; of a group or a layer, what it covers of its file.
    /// </summary>
    public Rect Bounds { get; }

    public Vector2 Size => Bounds.Size;

    /// <summary>The tree of groups and shapes, if it is a vector picture.</summary>
    public SvgNode? Svg { get; }

    internal RasterSet Rasters { get; }

    public static Picture Read(AssetFile file)
    {
        if (!file.Extension.Equals(".svg", StringComparison.OrdinalIgnoreCase))
            return Decode(file.ReadBytes());

        var root = file.ReadXml();
        var reader = new SvgReader(root);
        var drawing = reader.ReadViewport(root);
        SvgReader.Strip(root);
        return new Picture(SvgValues.ViewBox(root) with { X = 0, Y = 0 }, drawing)
        {
            _file = reader,
            _origin = file,
        };
    }

    /// <summary>Reads the bytes of a PNG or JPEG file; one pixel is one unit.</summary>
    /// <exception cref="InvalidDataException">They are neither.</exception>
    public static Picture Decode(byte[] bytes)
    {
        using var encoded = SKImage.FromEncodedData(bytes);
        var image = encoded?.ToRasterImage(ensurePixelData: true) ?? throw new InvalidDataException("It is not a bitmap.");
        var sampling = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        return new Picture(new Rect(0, 0, image.Width, image.Height), canvas => canvas.DrawImage(image, 0, 0, sampling));
    }

    /// <summary>Gives back the memory of its rasters. If it is drawn again, they are made again.</summary>
    public void Release()
    {
        Rasters.Clear();
        foreach (var piece in _pieces)
            piece.Release();
    }

    /// <summary>
    /// The symbol or group with this id, or null. A sheet also has the files in the folder of its name as parts:
    /// "ui/icons#bell" may be "ui/icons/bell.svg". So two people can add icons without changing the same file.
    /// </summary>
    public Picture? Part(string id)
    {
        if (_parts.TryGetValue(id, out var part))
            return part;

        if (_file?.FindSymbol(id) is { } symbol)
            part = new Picture(SvgValues.ViewBox(symbol) with { X = 0, Y = 0 }, _file.ReadViewport(symbol));
        else if (Svg?.Find(id) is { } group && Isolate(group) is var alone)
            part = new Picture(alone.Bounds.Intersect(Bounds) is { IsEmpty: false } seen ? seen : alone.Bounds, alone);
        else if (FileInFolder(id) is { } file)
            part = Read(file);

        if (part is not null)
        {
            part.Name = $"{Name}#{id}";
            _pieces.Add(part);
        }
        return _parts[id] = part;
    }

    /// <summary>
    /// Cuts a range of its top groups into layers, so that the chosen parts can move and fade by themselves. All who ask with
    /// the same key share one cut, and its rasters.
    /// </summary>
    public Cutout Cut(string key, Func<SvgNode, bool> isPart, Range groups)
    {
        if (_cuts.TryGetValue(key, out var cutout))
            return cutout;

        cutout = new Cutout(this, isPart, groups);
        _pieces.AddRange(cutout.Layers.Select(layer => layer.Picture).Where(piece => piece != this));
        return _cuts[key] = cutout;
    }

    /// <summary>Stretched over a square of plain RGBA pixels, as other programs take them.</summary>
    internal SKBitmap DrawBitmap(int side)
    {
        var bitmap = new SKBitmap(side, side, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Scale(side / Size.X, side / Size.Y);
        canvas.Translate(-Bounds.X, -Bounds.Y);
        Rasters.Paint(canvas);
        return bitmap;
    }

    protected internal override Asset? FindPart(string part) => Part(part);

    protected internal override void OnUnloaded() => Release();

    private AssetFile? FileInFolder(string id)
    {
        if (_origin is null)
            return null;

        var path = $"{Path.ChangeExtension(_origin.Path, null)}/{id}.svg";
        return _origin.Source.Paths.Contains(path) ? new AssetFile($"{_origin.Name}/{id}", _origin.Source, path) : null;
    }

    /// <summary>The group where it stands in the file, and seen even if the file hides it.</summary>
    private static SvgNode Isolate(SvgNode group)
    {
        var alone = group.Opacity > 0 ? group : group.With(group.Children, 1);
        for (var outer = group.Parent; outer is not null; outer = outer.Parent)
            alone = outer.With([alone], 1);
        return alone;
    }
}
