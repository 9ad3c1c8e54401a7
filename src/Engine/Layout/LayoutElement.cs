using Engine.Authoring;

namespace Engine.Layout;

/// <summary>Says what an object asks of the group that it is in. What is left open is as it would be without this.</summary>
public sealed class LayoutElement : LayoutComponent
{
    /// <summary>The group passes this object over: it keeps its own anchors and position.</summary>
    [Authored] public bool Ignore { get; set => Change(ref field, value); }

    [Authored] public float? MinWidth { get; set => Change(ref field, value); }
    [Authored] public float? MinHeight { get; set => Change(ref field, value); }
    [Authored] public float? PreferredWidth { get; set => Change(ref field, value); }
    [Authored] public float? PreferredHeight { get; set => Change(ref field, value); }
    [Authored] public float? FlexibleWidth { get; set => Change(ref field, value); }
    [Authored] public float? FlexibleHeight { get; set => Change(ref field, value); }

    /// <param name="natural">Null for an object with nothing to go by but its present size.</param>
    internal Extent? Override(Axis axis, Extent? natural)
    {
        var (min, preferred, flexible) = axis == Axis.Horizontal
            ? (MinWidth, PreferredWidth, FlexibleWidth)
            : (MinHeight, PreferredHeight, FlexibleHeight);
        if ((min ?? preferred ?? flexible) is null)
            return natural;

        var known = natural ?? default;
        var least = min ?? Math.Min(known.Min, preferred ?? known.Min);
        return new Extent(least, Math.Max(least, preferred ?? known.Preferred), flexible ?? known.Flexible);
    }

    private protected override void Invalidate()
    {
        // The group around it is concerned also when this object has just left it.
        base.Invalidate();
        Owner.Parent.Running<LayoutGroup>()?.InvalidateLayout();
    }
}
