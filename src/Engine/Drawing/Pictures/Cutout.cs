using Engine.Drawing.Svg;
using SkiaSharp;

namespace Engine.Drawing;

/// <summary>A group of a <see cref="Cutout"/> that may move and fade by itself.</summary>
/// <param name="Index">Its place in <see cref="Cutout.Parts"/>.</param>
/// <param name="Parent">The part that it stands in, in the file.</param>
/// <param name="Opacity">
/// What the file gives it and the plain groups between it and its parent. Its layers are painted without.
/// </param>
/// <param name="Clip">
/// What those plain groups cut it to, in the file's coordinates. It moves with the parent, not with the part.
/// </param>
public sealed record CutoutPart(int Index, SvgNode? Node, CutoutPart? Parent, float Opacity, SKPath? Clip);

/// <summary>A run of shapes that belong to one part, with no other part between them, as one tightly cropped picture.</summary>
public readonly record struct CutoutLayer(Picture Picture, CutoutPart Part);

/// <summary>
/// A picture cut into as few layers as let its parts move. All layers are in the coordinates of the file: drawn in their order
/// under one matrix, they are the picture again.
/// </summary>
public sealed class Cutout
{
    private readonly List<CutoutPart> _parts = [];
    private readonly List<CutoutLayer> _layers = [];
    private readonly Picture _whole;
    private readonly Func<SvgNode, bool> _isPart;

    internal Cutout(Picture whole, Func<SvgNode, bool> isPart, Range topGroups)
    {
        (_whole, _isPart) = (whole, isPart);
        _parts.Add(new CutoutPart(0, whole.Svg, null, 1, null));
        if (whole.Svg is null)
            _layers.Add(new CutoutLayer(whole, _parts[0]));
        else
            CutPart(_parts[0], [], whole.Svg.Children.Take(topGroups));
    }

    /// <summary>The first is the picture itself; every part comes after its parent.</summary>
    public IReadOnlyList<CutoutPart> Parts => _parts;

    /// <summary>Back to front.</summary>
    public IReadOnlyList<CutoutLayer> Layers => _layers;

    /// <summary>
    /// The first time, has all layers rasterised, on all cores. Call it before drawing them; it costs next
    /// to nothing afterwards.
    /// </summary>
    /// <param name="toPixels">Where the picture is drawn, if its parts stay near their places.</param>
    /// <returns>False while some are on their way: a figure must not appear limb by limb.</returns>
    public bool Prepare(Painter painter, Vector2 pixelsPerUnit, Matrix3x2? toPixels)
    {
        if (!pixelsPerUnit.IsSizable())
            return false;

        var isNew = _layers.TrueForAll(static layer => layer.Picture.Rasters.IsEmpty);
        if (isNew && painter.Urgency == Urgency.Now)
            RasteriseAll(painter, pixelsPerUnit, toPixels);

        KeepAll(painter, pixelsPerUnit, toPixels);
        if (painter.Urgency == Urgency.Now)
            return true;

        var isWhole = true;
        foreach (var (picture, _) in _layers)
        {
            if ((isNew || painter.Urgency == Urgency.Ahead || picture.Rasters.IsAwaited)
                && painter.PartOf(picture, pixelsPerUnit, toPixels) is { IsEmpty: false } part)
                isWhole &= painter.Anticipate(picture, pixelsPerUnit, part);
        }
        return isWhole;
    }

    /// <summary>
    /// Notes what the layers have, before any is drawn or ordered, or that would push out the others. Those that do not show at the
    /// moment are needed again soon, such as closed eyes. A raster of quite another size is about to be replaced, and so is that of
    /// a whole layer of which only a part is needed now.
    /// </summary>
    private void KeepAll(Painter painter, Vector2 pixelsPerUnit, Matrix3x2? toPixels)
    {
        foreach (var (picture, _) in _layers)
        {
            if (painter.PartOf(picture, pixelsPerUnit, toPixels) == picture.Bounds
                && picture.Rasters.Nearest(pixelsPerUnit, picture.Bounds) is { } raster && raster.WillDo(pixelsPerUnit))
                painter.Note(raster);
        }
    }

    private void RasteriseAll(Painter painter, Vector2 pixelsPerUnit, Matrix3x2? toPixels)
    {
        List<Raster> rasters = [];
        foreach (var (picture, _) in _layers)
        {
            var part = painter.PartOf(picture, pixelsPerUnit, toPixels);
            if (part.IsEmpty)
                continue;

            var raster = picture.Rasters.Nearest(pixelsPerUnit, part) ?? picture.Rasters.Add(pixelsPerUnit, part);
            rasters.Add(painter.Note(raster));
        }
        Parallel.ForEach(rasters, static raster => raster.FinishPainting());
    }

    /// <param name="around">The groups that it stands in, outermost first.</param>
    private void CutPart(CutoutPart part, SvgNode[] around, IEnumerable<SvgNode> content)
    {
        var node = part.Node!;
        List<SvgNode> run = [];
        Walk(content, []);
        EndRun();

        void Walk(IEnumerable<SvgNode> children, SvgNode[] between)
        {
            foreach (var child in children)
            {
                if (_isPart(child))
                {
                    EndRun();
                    var opacity = between.Aggregate(child.Opacity, (product, outer) => product * outer.Opacity);
                    _parts.Add(new CutoutPart(_parts.Count, child, part, opacity, ClipOf([node, .. between])));
                    CutPart(_parts[^1], [.. around, node, .. between], child.Children);
                }
                else if (child.Descendants().Any(_isPart))
                    Walk(child.Children, [.. between, child]);
                else
                    run.Add(Enumerable.Reverse(between).Aggregate(child, (inner, outer) => outer.With([inner], outer.Opacity)));
            }
        }

        void EndRun()
        {
            var layer = Enumerable.Reverse(around).Aggregate(node.With(run, 1),
                (inner, outer) => outer.With([inner], 1, keepsClip: false));
            run.Clear();

            // What moves may come into view from outside, and needs clear pixels around it for its edges to be smooth.
            var bounds = part.Parent is null ? layer.Bounds.Intersect(_whole.Bounds) : layer.Bounds.Inflate(2).Intersect(Reach);
            if (!layer.Bounds.IsEmpty && !bounds.IsEmpty)
                _layers.Add(new CutoutLayer(new Picture(bounds, layer) { Name = $"{_whole.Name}#{node}" }, part));
        }
    }

    private Rect Reach => _whole.Bounds.Inflate(Math.Max(_whole.Size.X, _whole.Size.Y) / 2);

    private static SKPath? ClipOf(SvgNode[] groups)
    {
        SKPath? all = null;
        foreach (var group in groups.Where(group => group.Clip is not null))
        {
            var clip = new SKPath(group.Clip);
            clip.Transform(group.ToFile.ToSkia());
            all = all?.Op(clip, SKPathOp.Intersect) ?? clip;
        }
        return all;
    }
}
