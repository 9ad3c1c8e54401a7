using Engine.Drawing.Svg;

namespace Engine.Drawing;

/// <summary>Where one part of a <see cref="LayeredImage"/> is at this moment, and how it gets there.</summary>
internal sealed class Joint
{
    private readonly CutoutPart _part;
    private readonly Joint? _parent;
    private readonly PicturePart? _handle;
    private readonly Vector2 _pivot;

    public Joint(CutoutPart part, Joint? parent, PicturePart? handle)
    {
        (_part, _parent, _handle) = (part, parent, handle);
        var node = parent is null ? null : part.Node;
        _pivot = handle?.Pivot ?? node?.DataPoint("pivot") ?? node?.BoundsInFile.Center ?? default;
        Movement = MovementOf(node, handle);
    }

    public Movement Movement { get; }

    /// <summary>The movement from where the file has it to where it is.</summary>
    public Matrix3x2 Pose { get; private set; }

    public float Opacity { get; private set; }

    /// <summary>The parent has to be updated first.</summary>
    public void Update(double seconds, float vigour)
    {
        var (offset, degrees, opacity) = Movement.At(seconds, vigour);
        var scale = Vector2.One;
        if (_handle is not null)
            (offset, degrees, scale) = (offset + _handle.Offset * new Vector2(1, -1), degrees - _handle.Rotation, _handle.Scale);

        Pose = Matrix3x2.CreateScale(scale, _pivot) * Matrix3x2.CreateRotation(float.DegreesToRadians(degrees), _pivot)
            * Matrix3x2.CreateTranslation(offset) * (_parent?.Pose ?? Matrix3x2.Identity);
        Opacity = opacity * (_handle?.Opacity ?? _part.Opacity) * (_parent?.Opacity ?? 1);
    }

    /// <summary>Cuts the canvas to the clip paths that stand around the part in the file.</summary>
    public void Clip(Painter painter, in Matrix3x2 placement)
    {
        if (_parent is null)
            return;

        _parent.Clip(painter, placement);
        if (_part.Clip is null)
            return;

        painter.Canvas.SetMatrix((_parent.Pose * placement * painter.Matrix).ToSkia());
        painter.Canvas.ClipPath(_part.Clip, antialias: true);
    }

    private static Movement MovementOf(SvgNode? node, PicturePart? handle)
    {
        var kind = handle?.Motion
            ?? (Enum.TryParse<Motion>(node?.Data("motion"), ignoreCase: true, out var drawn) ? drawn : Motion.None);
        var usual = Movement.Usual(kind);

        // Parts are out of step, or the picture would look like one clockwork. Only gears must start as they are drawn.
        var scatter = kind is Motion.Spin ? 0 : Scatter(handle?.Ids[0] ?? node?.Id);
        return new Movement(
            kind,
            handle?.Amount ?? node?.DataNumber("ratio") ?? usual.Amount,
            handle?.Period is > 0 and var period ? period : usual.Period * (1 + 0.3f * scatter),
            handle?.Phase ?? (handle is { Ids.Length: > 1 } ? 0 : scatter * 7 % 1));
    }

    /// <summary>A number from 0 to 1 that depends on nothing but the name.</summary>
    private static float Scatter(string? name) =>
        (name ?? "").Aggregate(0u, (hash, letter) => (hash + letter) * 2654435761u) / (float)uint.MaxValue;
}
