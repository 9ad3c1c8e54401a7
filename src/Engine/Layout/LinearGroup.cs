using Engine.Authoring;

namespace Engine.Layout;

/// <summary>
/// How a group sizes its children. A child's <see cref="LayoutElement"/> or <see cref="Sizer"/> counts in every case.
/// </summary>
public enum ChildSize
{
    /// <summary>Each keeps the size that it has.</summary>
    Own,

    /// <summary>Each gets what its text, picture or group asks for.</summary>
    Preferred,

    /// <summary>
    /// Gives each member its preferred size, as <see cref="Preferred"/> does, and lets them grow until no room is left.
    /// </summary>
    Fill,
}

/// <summary>Children from left to right.</summary>
public sealed class HorizontalGroup() : LinearGroup(Axis.Horizontal);

/// <summary>Children from top to bottom.</summary>
public sealed class VerticalGroup() : LinearGroup(Axis.Vertical);

/// <summary>
/// Children in one line. Short of room, they shrink towards their minimum; what is left over goes to the flexible ones.
/// </summary>
public abstract class LinearGroup(Axis direction) : LayoutGroup
{
    private readonly List<Extent> _extents = [];

    [Authored] public float Spacing { get; set => Change(ref field, value); }

    [Authored] public ChildSize Widths { get; set => Change(ref field, value); }

    [Authored] public ChildSize Heights { get; set => Change(ref field, value); }

    protected override Extent MeasureMembers(Axis axis, IReadOnlyList<SceneObject> members)
    {
        var total = axis == direction ? Extent.Exactly(Spacing * Math.Max(0, members.Count - 1)) : default;
        _extents.Clear();
        for (var index = 0; index < members.Count; index++)
        {
            var extent = ExtentOf(members[index], axis);
            total = axis == direction ? total + extent : Extent.Max(total, extent);
            _extents.Add(extent);
        }
        return total;
    }

    protected override void Arrange(Axis axis, IReadOnlyList<SceneObject> members)
    {
        var total = MeasureMembers(axis, members);
        if (axis == direction)
            ArrangeAlong(axis, members, total);
        else
            ArrangeAcross(axis, members);
    }

    private void ArrangeAlong(Axis axis, IReadOnlyList<SceneObject> members, Extent total)
    {
        var room = Room(axis);
        var granted = total.Preferred > total.Min ? Math.Clamp((room - total.Min) / (total.Preferred - total.Min), 0, 1) : 1;
        var share = total.Flexible > 0 ? Math.Max(0, room - total.Preferred) / total.Flexible : 0;

        var start = StartOf(axis, SizeOf(total));
        for (var index = 0; index < members.Count; index++)
        {
            var size = SizeOf(_extents[index]);
            Place(members[index], axis, start, size);
            start += size + Spacing;
        }

        float SizeOf(Extent extent) => float.Lerp(extent.Min, extent.Preferred, granted) + extent.Flexible * share;
    }

    private void ArrangeAcross(Axis axis, IReadOnlyList<SceneObject> members)
    {
        var room = Room(axis);
        for (var index = 0; index < members.Count; index++)
        {
            var (min, preferred, flexible) = _extents[index];
            var size = Math.Max(min, flexible > 0 ? room : Math.Min(room, preferred));
            Place(members[index], axis, StartOf(axis, size), size);
        }
    }

    private Extent ExtentOf(SceneObject member, Axis axis)
    {
        var mode = axis == Axis.Horizontal ? Widths : Heights;
        var asked = member.Running<Sizer>()?.SizeAlong(axis) is { } size ? Extent.Exactly(size)
            : mode == ChildSize.Own ? null
            : member.MeasureContent(axis);

        // The present size of a child that fills is this group's own doing: going by it, the child could never shrink again.
        if (mode == ChildSize.Fill)
            asked = asked.GetValueOrDefault() with { Flexible = 1 };
        return member.Running<LayoutElement>()?.Override(axis, asked) ?? asked
            ?? Extent.Exactly(member.Transform.Size[(int)axis]);
    }
}
