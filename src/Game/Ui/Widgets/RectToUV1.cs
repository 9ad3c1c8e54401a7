using Engine.Drawing;

namespace Game.Ui;

/// <summary>
/// Tells a graphic's shader how to turn a place in the graphic into coordinates that begin at 0 in its corner. Graphics have
/// no vertices to carry them, so the shader gets the factor for each axis in <see cref="Property"/>.
/// </summary>
public sealed class RectToUV1 : Component
{
    /// <summary>A float2 by which the shader multiplies its own coordinates, which run from 0 to 1 on both axes.</summary>
    public const string Property = "_UV1Scale";

    [Authored] public AxisLockMode axisLockMode;

    private Material? _own;

    /// <summary>Whether each axis is measured in its own length, or both in the shorter or the longer one.</summary>
    public enum AxisLockMode { Both, Min, Max }

    /// <summary>The coordinates of the far corner; 0 on an axis whose unit has no length.</summary>
    public static Vector2 FarCorner(Vector2 size, AxisLockMode mode)
    {
        var unit = mode switch
        {
            AxisLockMode.Min => new Vector2(Math.Min(size.X, size.Y)),
            AxisLockMode.Max => new Vector2(Math.Max(size.X, size.Y)),
            _ => size,
        };
        return new Vector2(unit.X > 0 ? size.X / unit.X : 0, unit.Y > 0 ? size.Y / unit.Y : 0);
    }

    protected override void OnEnabled() => OnResized();

    protected override void OnResized()
    {
        if (Owner.Get<IShaded>() is not { Material: { } material } graphic)
            return;

        if (material != _own)
            graphic.Material = _own = material.Copy();
        _own.SetVector(Property, new Vector4(FarCorner(Transform.Size, axisLockMode), 0, 0));
    }
}
