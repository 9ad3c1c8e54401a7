namespace Engine.Layout;

/// <summary>
/// Decides the size of its own object, of which it has at most one. Inside a group, it says what the object asks for.
/// </summary>
public abstract class Sizer : LayoutComponent
{
    /// <returns>Null on an axis that it leaves alone.</returns>
    internal abstract float? SizeAlong(Axis axis);

    internal virtual void Apply(Axis axis)
    {
        if (SizeAlong(axis) is { } size)
            Transform.Resize(axis, size);
    }
}
