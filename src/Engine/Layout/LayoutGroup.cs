using Engine.Authoring;

namespace Engine.Layout;

/// <summary>Places the active children of its object, and asks for the room that they need together.</summary>
public abstract class LayoutGroup : LayoutComponent, ILayoutContent
{
    private readonly List<SceneObject> _members = [];

    [Authored] public Edges Padding { get; set => Change(ref field, value); }

    /// <summary>Where the children gather when they leave room.</summary>
    [Authored] public Alignment Align { get; set => Change(ref field, value); }

    public Extent Measure(Axis axis) => MeasureMembers(axis, FindMembers()) + Extent.Exactly(Padding.Total[(int)axis]);

    protected override void OnChildrenChanged() => Invalidate();

    /// <summary>The extent of the members, without the padding.</summary>
    protected abstract Extent MeasureMembers(Axis axis, IReadOnlyList<SceneObject> members);

    /// <summary>Calls <see cref="Place"/> for each.</summary>
    protected abstract void Arrange(Axis axis, IReadOnlyList<SceneObject> members);

    /// <summary>The size inside the padding.</summary>
    protected float Room(Axis axis) => (Transform.Size - Padding.Total)[(int)axis];

    /// <summary>Where something of this size starts inside the padding, by the alignment.</summary>
    protected float StartOf(Axis axis, float size) =>
        (Room(axis) - size) * Align.ShareBefore()[(int)axis];

    /// <param name="start">From the left or the top, inside the padding.</param>
    protected void Place(SceneObject member, Axis axis, float start, float size) =>
        member.Transform.PlaceFromStart(axis, start + (axis == Axis.Horizontal ? Padding.Left : Padding.Top), size);

    internal void LayOut(Axis axis)
    {
        Arrange(axis, FindMembers());
        for (var index = 0; index < _members.Count; index++)
            _members[index].Running<LayoutGroup>()?.LayOut(axis);
    }

    private List<SceneObject> FindMembers()
    {
        _members.Clear();
        foreach (var child in Owner.ChildSpan)
        {
            if (child.IsInGroup())
                _members.Add(child);
        }
        return _members;
    }
}
