using Engine.Authoring;

namespace Engine.Layout;

/// <summary>Makes its object as large as the text, picture or group on it. The object grows away from its pivot.</summary>
public sealed class ContentSize : Sizer
{
    [Authored] public bool Horizontal { get; set => Change(ref field, value); }

    [Authored] public bool Vertical { get; set => Change(ref field, value); }

    /// <summary>Added to the content's size: the room around a text that has its backing on the same object.</summary>
    [Authored] public Vector2 Extra { get; set => Change(ref field, value); }

    /// <summary>The greatest width, so that a long text wraps.</summary>
    [Authored] public float? MaxWidth { get; set => Change(ref field, value); }

    /// <summary>The greatest height, so that a long text shrinks.</summary>
    [Authored] public float? MaxHeight { get; set => Change(ref field, value); }

    internal override float? SizeAlong(Axis axis)
    {
        if (!(axis == Axis.Horizontal ? Horizontal : Vertical))
            return null;

        var content = Owner.MeasureContent(axis) ?? default;
        content = content with { Preferred = content.Preferred + Extra[(int)axis] };
        var size = (Owner.Running<LayoutElement>()?.Override(axis, content) ?? content).Preferred;
        return (axis == Axis.Horizontal ? MaxWidth : MaxHeight) is { } most ? Math.Min(size, most) : size;
    }
}
