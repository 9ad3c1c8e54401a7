using System.Xml.Linq;
using SkiaSharp;

namespace Engine.Drawing.Svg;

/// <summary>A group or a shape of an SVG file. It does not change once it is read, so any thread may paint it.</summary>
public sealed class SvgNode
{
    private readonly XElement _element;
    private readonly SvgShape? _shape;
    private readonly SvgNode[] _children;

    internal SvgNode(XElement element, Matrix3x2 transform, float opacity, SKPath? clip, SvgShape? shape, SvgNode[] children)
    {
        (_element, Transform, Opacity, Clip, _shape, _children) = (element, transform, opacity, clip, shape, children);
        Id = (string?)element.Attribute("id");
        foreach (var child in children)
            child.Parent = this;
        Bounds = Measure();
    }

    // The children stay those of their own parent: this is only a view of them.
    private SvgNode(SvgNode original, SvgNode[] children, float opacity, SKPath? clip)
    {
        (_element, Transform, Opacity, Clip, _shape, _children) =
            (original._element, original.Transform, opacity, clip, original._shape, children);
        Bounds = Measure();
    }

    public string? Id { get; }

    public SvgNode? Parent { get; private set; }

    /// <summary>Back to front.</summary>
    public IReadOnlyList<SvgNode> Children => _children;

    public float Opacity { get; }

    /// <summary>Leads from its own coordinates, in which its children and its pivot are written, to those of the file.</summary>
    public Matrix3x2 ToFile => Transform * (Parent?.ToFile ?? Matrix3x2.Identity);

    /// <summary>What it covers, in the coordinates of the file.</summary>
    public Rect BoundsInFile => Bounds.Transformed(Parent?.ToFile ?? Matrix3x2.Identity);

    /// <summary>The element it was read from, for <see cref="Assets.ContentError.At"/>.</summary>
    public XObject Source => _element;

    internal Matrix3x2 Transform { get; }

    /// <summary>The clip path, in its own coordinates.</summary>
    internal SKPath? Clip { get; }

    /// <summary>The bounds, in its parent's coordinates.</summary>
    internal Rect Bounds { get; }

    /// <summary>The value of the attribute "data-<paramref name="name"/>".</summary>
    public string? Data(string name) => (string?)_element.Attribute("data-" + name);

    /// <summary>A point that a data attribute gives in the node's own coordinates, in those of the file.</summary>
    public Vector2? DataPoint(string name) =>
        SvgValues.Numbers(Data(name)) is [var x, var y] ? Vector2.Transform(new Vector2(x, y), ToFile) : null;

    public float? DataNumber(string name) => SvgValues.Numbers(Data(name)) is [var number] ? number : null;

    /// <summary>Everything below it, back to front.</summary>
    public IEnumerable<SvgNode> Descendants() => _children.SelectMany(child => child.Descendants().Prepend(child));

    public SvgNode? Find(string id) => Descendants().FirstOrDefault(node => node.Id == id);

    public override string ToString() => Id ?? _element.Name.LocalName;

    /// <summary>A group with this one's transform and clip, but other content.</summary>
    internal SvgNode With(IEnumerable<SvgNode> children, float opacity, bool keepsClip = true) =>
        new(this, [.. children], opacity, keepsClip ? Clip : null);

    internal void Paint(SKCanvas canvas)
    {
        var bounds = Bounds.ToSkia();
        if (Opacity <= 0 || Bounds.IsEmpty || canvas.QuickReject(bounds))
            return;

        var saves = canvas.Save();
        if (Opacity < 1 && _shape is not { IsOneCoat: true })
        {
            using var fade = new SKPaint { ColorF = new SKColorF(0, 0, 0, Opacity) };
            canvas.SaveLayer(bounds, fade);
        }
        if (!Transform.IsIdentity)
            canvas.Concat(Transform.ToSkia());
        if (Clip is not null)
            canvas.ClipPath(Clip, antialias: true);

        _shape?.Paint(canvas, _shape.IsOneCoat ? Opacity : 1);
        foreach (var child in _children)
            child.Paint(canvas);
        canvas.RestoreToCount(saves);
    }

    private Rect Measure()
    {
        var content = _shape?.Bounds ?? _children.Select(child => child.Bounds).Where(bounds => !bounds.IsEmpty)
            .DefaultIfEmpty().Aggregate((all, next) => all.Union(next));
        if (Clip is not null)
            content = content.Intersect(Clip.Bounds.ToRect());
        return content.IsEmpty ? default : content.Transformed(Transform);
    }
}
