/*
 * Builds a Skia path from one SVG shape element, leaving out the element's own transform. Read
 * chooses the builder by the element's local name, and its last case is what makes an unknown
 * element in a picture an error. ReadClip runs Read on the children of a clipPath and joins the
 * results into one path.
 */
using System.Xml.Linq;
using Engine.Assets;
using SkiaSharp;

namespace Engine.Drawing.Svg;

/// <summary>Turns the shape elements of SVG into paths.</summary>
internal static class SvgOutlines
{
    /// <param name="fillRule">The attribute that says which parts are inside.</param>
    public static SKPath Read(XElement element, XAttribute? fillRule)
    {
        // Further pairs after an M are lines in path data, so the points "0,0 10,0 10,10" become
        // "M0,0 10,0 10,10Z", closed for a polygon and open for a polyline. A rect with only
        // rx="4" gets 4 for ry too, and the other way round.
        var outline = element.Name.LocalName switch
        {
            "path" => Parse(element, (string?)element.Attribute("d")),
            "polygon" => Parse(element, $"M{(string?)element.Attribute("points")}Z"),
            "polyline" => Parse(element, $"M{(string?)element.Attribute("points")}"),
            "rect" => Rectangle(
                SKRect.Create(element.Number("x"), element.Number("y"), element.Number("width"), element.Number("height")),
                element.Number("rx", element.Number("ry")), element.Number("ry", element.Number("rx"))),
            "circle" => Ellipse(element, element.Number("r"), element.Number("r")),
            "ellipse" => Ellipse(element, element.Number("rx"), element.Number("ry")),
            var other => throw new ContentException(element,
                $"Expected g, use, path, rect, circle, ellipse, polygon or polyline, but a picture cannot hold <{other}>."),
        };
        if (fillRule?.Value == "evenodd")
            outline.FillType = SKPathFillType.EvenOdd;
        return outline;
    }

    /// <summary>All that the shapes of a clipPath cover.</summary>
    public static SKPath ReadClip(XElement clipPath) => clipPath.Elements()
        .Select(shape =>
        {
            var outline = Read(shape, shape.Attribute("clip-rule") ?? clipPath.Attribute("clip-rule"));
            // Each shape must be in the clipPath's coordinates before the union. A clipPath
            // without shapes gives an empty path.
            outline.Transform(SvgValues.Transform(shape.Attribute("transform")).ToSkia());
            return outline;
        })
        .DefaultIfEmpty(new SKPath())
        .Aggregate((all, next) => all.Op(next, SKPathOp.Union) ?? all);

    public static SKPath Rectangle(SKRect rect, float radiusX = 0, float radiusY = 0)
    {
        using var builder = new SKPathBuilder();
        // A radius ends at half the side: 8 on a width of 10 becomes 5.
        builder.AddRoundRect(rect, Math.Min(radiusX, rect.Width / 2), Math.Min(radiusY, rect.Height / 2));
        return builder.Detach();
    }

    private static SKPath Ellipse(XElement element, float radiusX, float radiusY)
    {
        using var builder = new SKPathBuilder();
        builder.AddOval(SKRect.Create(element.Number("cx") - radiusX, element.Number("cy") - radiusY, 2 * radiusX, 2 * radiusY));
        return builder.Detach();
    }

    private static SKPath Parse(XElement element, string? data) =>
        SKPath.ParseSvgPathData(data ?? "") ?? throw new ContentException(element, "Expected path data, but it cannot be read.");
}
