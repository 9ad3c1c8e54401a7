using Engine.Authoring;

namespace Engine.Layout;

public enum AspectMode { HeightFromWidth, WidthFromHeight, FitInParent, CoverParent }

/// <summary>Keeps its object in proportion.</summary>
public sealed class AspectRatio : Sizer
{
    [Authored] public AspectMode Mode { get; set => Change(ref field, value); }

    /// <summary>Width over height.</summary>
    [Authored] public float Ratio { get; set => Change(ref field, value.Within(0.001f)); } = 1;

    internal override float? SizeAlong(Axis axis)
    {
        var (own, around) = (Transform.Size, Transform.Parent?.Size ?? Transform.Size);
        float? width = (Mode, axis) switch
        {
            (AspectMode.HeightFromWidth, Axis.Vertical) => own.X,
            (AspectMode.WidthFromHeight, Axis.Horizontal) => own.Y * Ratio,
            (AspectMode.FitInParent, _) => Math.Min(around.X, around.Y * Ratio),
            (AspectMode.CoverParent, _) => Math.Max(around.X, around.Y * Ratio),
            _ => null,
        };
        return axis == Axis.Horizontal ? width : width / Ratio;
    }

    internal override void Apply(Axis axis)
    {
        // Stretched, it is resized with its parent and so hears of every change; its pivot then says which way it leans.
        if (Mode is AspectMode.FitInParent or AspectMode.CoverParent)
            Transform.SetAnchors(Vector2.Zero, Vector2.One);
        base.Apply(axis);
    }
}
