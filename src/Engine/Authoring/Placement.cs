/*
 * Turns placement attributes into the state of an object and its transform. Take stores one
 * attribute at a time, a later one replacing an earlier one of the same name; Apply then reads
 * them and sets anchors before offsets and offsets before size, because later steps read what
 * earlier ones set. Each attribute keeps the scope it came with, as its parameters are expanded
 * there. A faulty value goes to Problems and its default is used, so the rest is still checked.
 */
using System.Xml.Linq;

namespace Engine.Authoring;

/// <summary>
/// What the attributes of an object say about where it is, gathered from its template and from those who use that.
/// </summary>
internal sealed class Placement(Problems problems)
{
    /// <summary>
    /// All is both bits, so HasFlag answers for each axis separately.
    /// </summary>
    private enum Stretch { None = 0, Horizontal = 1, Vertical = 2, All = 3 }

    /// <summary>
    /// Fractions of the parent, with y going up: the top is 1.
    /// </summary>
    private static readonly Dictionary<string, Vector2> Points = new()
    {
        ["top-left"] = new(0, 1),
        ["top"] = new(0.5f, 1),
        ["top-right"] = new(1, 1),
        ["left"] = new(0, 0.5f),
        ["center"] = new(0.5f, 0.5f),
        ["right"] = new(1, 0.5f),
        ["bottom-left"] = new(0, 0),
        ["bottom"] = new(0.5f, 0),
        ["bottom-right"] = new(1, 0),
    };

    private readonly Dictionary<string, (XAttribute Attribute, Scope Scope)> _given = [];

    /// <summary>
    /// Apply reads each of these names; Take does not check against them.
    /// </summary>
    public static IReadOnlySet<string> Attributes { get; } = new HashSet<string>
    {
        "anchor", "pivot", "stretch", "inset", "rect", "size", "width", "height", "x", "y",
        "scale", "rotation", "active", "layer",
    };

    public void Take(XAttribute attribute, Scope scope)
    {
        // A rectangle says all about position and size: what the template said of them is void.
        if (attribute.Name == "rect")
        {
            foreach (var name in (ReadOnlySpan<string>)["size", "width", "height", "x", "y", "inset"])
            {
                // Spares what the same element says: with "rect" and "width" side by side both
                // stay, and Apply lets the width override the rectangle's.
                if (_given.TryGetValue(name, out var earlier) && earlier.Attribute.Parent != attribute.Parent)
                    _given.Remove(name);
            }
        }
        _given[attribute.Name.LocalName] = (attribute, scope);
    }

    /// <param name="parentSize">As authored, which is what a "rect" is measured in.</param>
    /// <returns>The object's own size in such a parent.</returns>
    public Vector2 Apply(SceneObject subject, Vector2 parentSize)
    {
        var transform = subject.Transform;
        var rect = Read<Rect>("rect");
        var anchor = ReadPoint("anchor") ?? Points[rect is null ? "center" : "top-left"];
        var stretch = Read<Stretch>("stretch") ?? Stretch.None;
        // A weight for each axis, 1 where stretched. With anchor "top" and a horizontal stretch,
        // the anchors below become (0, 1) and (1, 1).
        var stretched = new Vector2(stretch.HasFlag(Stretch.Horizontal) ? 1 : 0, stretch.HasFlag(Stretch.Vertical) ? 1 : 0);

        transform.SetAnchors(Vector2.Lerp(anchor, Vector2.Zero, stretched), Vector2.Lerp(anchor, Vector2.One, stretched));
        transform.Pivot = ReadPoint("pivot") ?? (rect is null ? anchor : Points["center"]);
        if (rect is { } area)
        {
            // A "rect" counts y down from the top, offsets count up. In a parent of 200 by 100,
            // one from (10, 20) to (60, 50) has its lower left at (10, 50); with the default
            // top-left anchor, the offsets are (10, -50) and (60, -20).
            var lowerLeft = new Vector2(area.X, parentSize.Y - area.Max.Y);
            transform.SetOffsets(
                lowerLeft - parentSize * transform.AnchorMin, lowerLeft + area.Size - parentSize * transform.AnchorMax);
        }
        else if (Read<Edges>("inset") is { } inset)
        {
            // Insets act on stretched axes only; right and top are negated because they pull
            // inward.
            transform.SetOffsets(
                new Vector2(inset.Left, inset.Bottom) * stretched, new Vector2(-inset.Right, -inset.Top) * stretched);
        }

        var size = Read<Vector2>("size") ?? transform.SizeOffset;
        size = new Vector2(Read<float>("width") ?? size.X, Read<float>("height") ?? size.Y);
        // A stretched axis keeps the size that its offsets gave, so "width" has no effect on a
        // horizontal stretch.
        transform.SizeOffset = Vector2.Lerp(size, transform.SizeOffset, stretched);
        // Added to the position that the steps above left, not put in its place.
        transform.Position += new Vector2(Read<float>("x") ?? 0, Read<float>("y") ?? 0);
        transform.Scale = Read<Vector2>("scale") ?? Vector2.One;
        transform.Rotation = Read<float>("rotation") ?? 0;
        subject.ActiveSelf = Read<bool>("active") ?? true;
        subject.Layer = Read<int>("layer") ?? 0;
        // On a stretched axis SizeOffset is the difference from the parent: 200 with an offset of
        // -20 gives 180.
        return parentSize * stretched + transform.SizeOffset;
    }

    private T? Read<T>(string name) where T : struct => Read(name, (attribute, scope) => scope.Parse<T>(attribute));

    /// <summary>
    /// An unknown word fails here, with the names listed; anything not starting with a letter must
    /// parse as a vector.
    /// </summary>
    private Vector2? ReadPoint(string name) => Read(name, (attribute, scope) => scope.Expand(attribute.Value) switch
    {
        var word when Points.TryGetValue(word, out var point) => point,
        [var first, ..] word when char.IsLetter(first) =>
            throw new FormatException($"Expected two numbers or one of {string.Join(", ", Points.Keys)}, not \"{word}\"."),
        _ => scope.Parse<Vector2>(attribute),
    });

    private T? Read<T>(string name, Func<XAttribute, Scope, T> parse) where T : struct
    {
        // Stays null both when the attribute is absent and when parsing it fails.
        T? value = null;
        if (_given.TryGetValue(name, out var given))
            problems.Try(given.Scope.OriginOf(given.Attribute), () => value = parse(given.Attribute, given.Scope));
        return value;
    }
}
