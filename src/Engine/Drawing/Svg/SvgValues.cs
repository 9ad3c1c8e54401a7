/*
 * Turns the text of SVG attributes into floats, colours, rectangles and matrices, without keeping
 * any state between calls. Numbers splits lists for ViewBox and Transform and answers null to text
 * it cannot read, which those two turn into an exception; single numbers and colours are parsed
 * directly. A missing attribute yields a default, except for a colour, while a malformed one ends
 * in the ContentException that Expected builds.
 */
using System.Globalization;
using System.Xml.Linq;
using Engine.Assets;
using SkiaSharp;

namespace Engine.Drawing.Svg;

/// <summary>Reads numbers, colours and transforms as SVG writes them.</summary>
internal static class SvgValues
{
    private static readonly char[] Separators = [' ', ',', '\n', '\r', '\t'];

    /// <summary>Null unless all of it is numbers.</summary>
    public static float[]? Numbers(string? text)
    {
        // Null or blank text gives an empty array, not null, so callers check the count by
        // matching a list pattern.
        var words = text?.Split(Separators, StringSplitOptions.RemoveEmptyEntries) ?? [];
        var numbers = new float[words.Length];
        for (var index = 0; index < words.Length; index++)
        {
            if (!float.TryParse(words[index], CultureInfo.InvariantCulture, out numbers[index]))
                return null;
        }
        return numbers;
    }

    public static float Number(this XElement element, string name, float otherwise = 0) =>
        Number(element.Attribute(name), otherwise);

    /// <summary>A percentage is taken as a share of 1.</summary>
    public static float Number(XAttribute? attribute, float otherwise)
    {
        if (attribute is null)
            return otherwise;

        var text = attribute.Value.AsSpan();
        // TrimEnd takes off any run of these three characters, so "12px" gives 12 and "50%" gives
        // 0.5; another unit, as in "2em", throws.
        return float.TryParse(text.TrimEnd("px%"), CultureInfo.InvariantCulture, out var number)
            ? number / (text.EndsWith('%') ? 100 : 1)
            : throw Expected("a number", attribute);
    }

    /// <summary>
    /// The # is demanded here because SKColor.TryParse also accepts bare hex digits. Names such as
    /// "red" throw.
    /// </summary>
    public static SKColor Color(XAttribute attribute) =>
        attribute.Value.StartsWith('#') && SKColor.TryParse(attribute.Value, out var color)
            ? color
            : throw Expected("a colour such as #FFB533", attribute);

    /// <summary>
    /// Without a viewBox, the width and height serve, each 0 if absent, and are not checked to be
    /// positive as given ones are.
    /// </summary>
    public static Rect ViewBox(XElement element) => element.Attribute("viewBox") switch
    {
        null => new Rect(0, 0, element.Number("width"), element.Number("height")),
        var given => Numbers(given.Value) is [var x, var y, > 0 and var width, > 0 and var height]
            ? new Rect(x, y, width, height)
            : throw Expected("four numbers", given),
    };

    public static Matrix3x2 Transform(XAttribute? attribute)
    {
        var matrix = Matrix3x2.Identity;
        foreach (var step in attribute?.Value.Trim().Split(')', StringSplitOptions.RemoveEmptyEntries) ?? [])
        {
            var call = step.Split('(');
            // Each new step goes on the left, so the last one written acts on a point first:
            // "translate(10) scale(2)" takes x = 1 to 2, then to 12. Trimming the name drops
            // separators left between steps.
            matrix = (call[0].Trim(Separators), Numbers(call[^1])) switch
            {
                ("translate", [var x]) => Matrix3x2.CreateTranslation(x, 0),
                ("translate", [var x, var y]) => Matrix3x2.CreateTranslation(x, y),
                ("scale", [var both]) => Matrix3x2.CreateScale(both),
                ("scale", [var x, var y]) => Matrix3x2.CreateScale(x, y),
                ("rotate", [var angle]) => Matrix3x2.CreateRotation(float.DegreesToRadians(angle)),
                ("rotate", [var angle, var x, var y]) =>
                    Matrix3x2.CreateRotation(float.DegreesToRadians(angle), new Vector2(x, y)),
                ("skewX", [var angle]) => Matrix3x2.CreateSkew(float.DegreesToRadians(angle), 0),
                ("skewY", [var angle]) => Matrix3x2.CreateSkew(0, float.DegreesToRadians(angle)),
                ("matrix", [var a, var b, var c, var d, var e, var f]) => new Matrix3x2(a, b, c, d, e, f),
                _ => throw Expected("a transform", attribute!),
            } * matrix;
        }
        return matrix;
    }

    /// <summary>
    /// Returns the exception rather than throwing it, so that callers can use it in a throw
    /// expression.
    /// </summary>
    public static ContentException Expected(string what, XAttribute attribute) =>
        new(attribute, $"Expected {what} for \"{attribute.Name.LocalName}\", not \"{attribute.Value}\".");
}
