namespace Engine.Layout;

/// <summary>The room that something asks for along one axis.</summary>
/// <param name="Min">It is never given less.</param>
/// <param name="Preferred">What it gets if there is enough for all.</param>
/// <param name="Flexible">Its weight when the room that is left over is shared out.</param>
public readonly record struct Extent(float Min, float Preferred, float Flexible = 0)
{
    public static Extent Exactly(float size) => new(size, size);

    /// <summary>The extent of two things side by side.</summary>
    public static Extent operator +(Extent a, Extent b) =>
        new(a.Min + b.Min, a.Preferred + b.Preferred, a.Flexible + b.Flexible);

    /// <summary>The extent of two things in the same place.</summary>
    public static Extent Max(Extent a, Extent b) =>
        new(Math.Max(a.Min, b.Min), Math.Max(a.Preferred, b.Preferred), Math.Max(a.Flexible, b.Flexible));
}

/// <summary>
/// A component with a size of its own: a text, a picture, a group. It calls <see cref="LayoutExtensions.InvalidateLayout"/> when
/// its answer changes for another reason than its object's size, and when it starts or stops running.
/// </summary>
public interface ILayoutContent
{
    /// <summary>Widths are settled before any height is asked for, so a height may depend on <c>Transform.Size.X</c>.</summary>
    Extent Measure(Axis axis);
}
