/*
 * Turns the XML of an SVG file into a tree of SvgNode. The constructor indexes the ids, then
 * ReadViewport goes down the drawn elements: Read makes a node of each, ReadUse puts the element
 * that is referred to in place of a use, and ReadShape joins an outline with its fill and stroke.
 * A Heritage goes down with the recursion, so that a shape finds the paint attributes of the
 * groups and uses around it. Strip then thins out the XML, which the nodes still hold for their
 * ids and data attributes.
 */
using System.Xml.Linq;
using Engine.Assets;
using SkiaSharp;

namespace Engine.Drawing.Svg;

/// <summary>
/// Reads the part of SVG that pictures are drawn in: shapes, groups, symbols, gradients, clip paths, transforms and opacity.
/// Any other element is an error with its line, so that nothing silently looks different from how it was drawn.
/// </summary>
internal sealed class SvgReader
{
    /// <summary>
    /// Filled before anything is read, so a reference may point further down the file. Of two
    /// elements with the same id the first counts, and the root is not among them.
    /// </summary>
    private readonly Dictionary<string, XElement> _byId = [];
    /// <summary>
    /// The elements whose uses are being followed right now, from the outermost inwards. Meeting
    /// one again means a circle.
    /// </summary>
    private readonly HashSet<XElement> _beingUsed = [];

    public SvgReader(XElement root)
    {
        if (root.Name.LocalName != "svg")
            throw new ContentException(root, $"Expected <svg>, not <{root.Name.LocalName}>.");

        foreach (var element in root.Descendants())
        {
            if (element.Attribute("id") is { } id)
                _byId.TryAdd(id.Value, element);
        }
    }

    public XElement? FindSymbol(string id) => _byId.GetValueOrDefault(id) is { Name.LocalName: "symbol" } symbol ? symbol : null;

    /// <summary>The file's root or a symbol, with the upper left corner of its view box moved to the origin.</summary>
    public SvgNode ReadViewport(XElement element) =>
        new(element, Matrix3x2.CreateTranslation(-SvgValues.ViewBox(element).Min), 1, null, null,
            ReadChildren(element, new Heritage(element, null)));

    /// <summary>
    /// Call it after the root has been read. Takes from its shapes the attributes that nothing will read again, which are most
    /// of a picture's memory. Ids and data attributes stay, and so does all that a symbol may still need.
    /// </summary>
    public static void Strip(XElement root)
    {
        // Compares the local name, so that "xlink:href" counts as well as "href".
        var reused = root.Descendants().Attributes().Where(attribute => attribute.Name.LocalName == "href")
            .Select(IdIn).ToHashSet();
        StripChildren(root);

        void StripChildren(XElement parent)
        {
            foreach (var element in parent.Elements().Where(IsDrawn))
            {
                // Skips the whole subtree, not just this element: a use inside a symbol may read
                // all of it again.
                if (element.Attribute("id") is { } id && reused.Contains(id.Value))
                    continue;

                element.Attributes().Where(attribute => !IsKept(attribute.Name.LocalName)).Remove();
                StripChildren(element);
            }
        }

        static bool IsKept(string name) => name == "id" || name.StartsWith("data-", StringComparison.Ordinal);
    }

    /// <summary>
    /// Both "#a" and "url(#a)" give "a". Without a "#", IndexOf gives -1 and the text is taken from
    /// its start.
    /// </summary>
    private static string IdIn(XAttribute reference) => reference.Value[(reference.Value.IndexOf('#') + 1)..].TrimEnd(')');

    private SvgNode[] ReadChildren(XElement parent, Heritage heritage) =>
        [.. parent.Elements().Where(IsDrawn).Select(child => Read(child, heritage))];

    /// <summary>
    /// Names what is passed over rather than what is allowed, so that an unknown element still
    /// reaches SvgOutlines.Read and its error.
    /// </summary>
    private static bool IsDrawn(XElement element) => element.Name.LocalName
        is not ("defs" or "symbol" or "clipPath" or "linearGradient" or "radialGradient" or "title" or "desc" or "metadata");

    private SvgNode Read(XElement element, Heritage? outer)
    {
        var heritage = new Heritage(element, outer);
        var (shape, children) = element.Name.LocalName switch
        {
            "g" => (null, ReadChildren(element, heritage)),
            "use" => (null, [ReadUse(element, heritage)]),
            _ => (ReadShape(element, heritage), Array.Empty<SvgNode>()),
        };
        // The clip path is in the element's own coordinates, inside its transform, as
        // SvgNode.Paint applies it.
        var clip = element.Attribute("clip-path") is { } reference ? SvgOutlines.ReadClip(Resolve(reference)) : null;
        return new SvgNode(element, SvgValues.Transform(element.Attribute("transform")), element.Number("opacity", 1), clip,
            shape, children);
    }

    private SvgNode ReadUse(XElement use, Heritage heritage)
    {
        var used = Resolve(use.Attributes().FirstOrDefault(attribute => attribute.Name.LocalName == "href")
            ?? throw new ContentException(use, "<use> needs \"href\"."));
        // Without this check, a group holding a use of itself would recurse until the stack
        // overflows.
        if (!_beingUsed.Add(used))
            throw new ContentException(use, "It uses itself.");

        try
        {
            // Only the offset is applied here. The transform, opacity and clip of the use belong
            // to the node that Read puts around this one.
            var corner = new Vector2(use.Number("x"), use.Number("y"));
            if (used.Name.LocalName != "symbol")
                return new SvgNode(new XElement("g"), Matrix3x2.CreateTranslation(corner), 1, null, null,
                    [Read(used, heritage)]);

            var view = SvgValues.ViewBox(used);
            var port = new Rect(corner, new Vector2(use.Number("width", view.Width), use.Number("height", view.Height)));
            // Applied from left to right: centre to origin, scale, then to the centre of the port.
            // The smaller ratio keeps the proportions: a view of 10 by 20 in a port of 40 by 40 is
            // scaled by 2, and covers 20 by 40 in the middle.
            var fit = Matrix3x2.CreateTranslation(-view.Center)
                * Matrix3x2.CreateScale(Math.Min(port.Width / view.Width, port.Height / view.Height))
                * Matrix3x2.CreateTranslation(port.Center);
            // Clips to the view box, in the symbol's coordinates, so that nothing spills out of
            // the port.
            return new SvgNode(used, fit, 1, SvgOutlines.Rectangle(view.ToSkia()), null, ReadChildren(used, heritage));
        }
        finally
        {
            // Removed even after an error, and needed after success: two uses side by side may
            // share one symbol.
            _beingUsed.Remove(used);
        }
    }

    private SvgShape ReadShape(XElement element, Heritage heritage)
    {
        var outline = SvgOutlines.Read(element, heritage["fill-rule"]);
        // A shape without any fill is black, but one without any stroke has none.
        var fill = ReadPaint(heritage["fill"] ?? new XAttribute("fill", "#000000"), heritage["fill-opacity"], outline);
        var stroke = ReadPaint(heritage["stroke"], heritage["stroke-opacity"], outline);
        if (stroke is null)
            return new SvgShape(outline, fill, null);

        stroke.IsStroke = true;
        stroke.StrokeWidth = SvgValues.Number(heritage["stroke-width"], 1);
        stroke.StrokeCap = Enum.Parse<SKStrokeCap>(heritage["stroke-linecap"]?.Value ?? "butt", ignoreCase: true);
        stroke.StrokeJoin = Enum.Parse<SKStrokeJoin>(heritage["stroke-linejoin"]?.Value ?? "miter", ignoreCase: true);
        // Skia needs an even number of intervals. Written twice, "5 3 2" becomes 5 3 2 5 3 2, and
        // an even list keeps its pattern.
        if (SvgValues.Numbers(heritage["stroke-dasharray"]?.Value) is [_, ..] dashes)
            stroke.PathEffect =
                SKPathEffect.CreateDash([.. dashes, .. dashes], SvgValues.Number(heritage["stroke-dashoffset"], 0));
        // Skia draws a width of 0 as a hairline, so such a stroke is left out instead.
        return new SvgShape(outline, fill, stroke.StrokeWidth > 0 ? stroke : null);
    }

    private SKPaint? ReadPaint(XAttribute? ink, XAttribute? opacity, SKPath outline)
    {
        if (ink is null or { Value: "none" })
            return null;

        var paint = new SKPaint { IsAntialias = true };
        if (ink.Value.StartsWith("url(", StringComparison.Ordinal))
            paint.Shader = ReadGradient(Resolve(ink), outline.TightBounds);
        else
            paint.Color = SvgValues.Color(ink);
        // This works for gradients too, because Skia multiplies a shader's colours by the alpha of
        // the paint.
        if (opacity is not null)
            paint.ColorF = paint.ColorF.WithAlpha(SvgValues.Number(opacity, 1));
        return paint;
    }

    private static SKShader ReadGradient(XElement gradient, SKRect box)
    {
        var stops = gradient.Elements().ToArray();
        var offsets = Array.ConvertAll(stops, stop => stop.Number("offset"));
        var colors = Array.ConvertAll(stops, stop =>
            (stop.Attribute("stop-color") is { } color ? SvgValues.Color(color) : SKColors.Black)
            .WithAlpha(Color.ToByte(stop.Number("stop-opacity", 1))));

        // The gradient's own transform comes first, then the step from fractions of the shape's
        // box to its coordinates: in a box from 10 with a width of 200, 0.5 lands at 110. With
        // "userSpaceOnUse" the numbers are coordinates already.
        var matrix = SvgValues.Transform(gradient.Attribute("gradientTransform"));
        if ((string?)gradient.Attribute("gradientUnits") != "userSpaceOnUse")
            matrix *= new Matrix3x2(box.Width, 0, 0, box.Height, box.Left, box.Top);

        return gradient.Name.LocalName switch
        {
            "linearGradient" => SKShader.CreateLinearGradient(
                new SKPoint(gradient.Number("x1"), gradient.Number("y1")),
                new SKPoint(gradient.Number("x2", 1), gradient.Number("y2")),
                colors, offsets, SKShaderTileMode.Clamp, matrix.ToSkia()),
            "radialGradient" => SKShader.CreateRadialGradient(
                new SKPoint(gradient.Number("cx", 0.5f), gradient.Number("cy", 0.5f)), gradient.Number("r", 0.5f),
                colors, offsets, SKShaderTileMode.Clamp, matrix.ToSkia()),
            var other => throw new ContentException(gradient, $"Expected a gradient to paint with, not <{other}>."),
        };
    }

    /// <summary>The element that "#id" or "url(#id)" stands for.</summary>
    private XElement Resolve(XAttribute reference) =>
        _byId.GetValueOrDefault(IdIn(reference)) ?? throw SvgValues.Expected("the id of an element of this file", reference);

    /// <summary>An element with those that it takes its fill and stroke from, where it has none of its own.</summary>
    private sealed class Heritage(XElement element, Heritage? outer)
    {
        /// <summary>
        /// The nearest element wins, so fill="none" on a shape beats the colour of its group.
        /// Opacity, transform and clip-path are not looked up here, since they act on a node as a
        /// whole and would otherwise be applied again to its children.
        /// </summary>
        public XAttribute? this[XName name] => element.Attribute(name) ?? outer?[name];
    }
}
