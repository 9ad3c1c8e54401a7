namespace Game.Ui;

/// <summary>A recycling list of one row or column, whose cells fill it across.</summary>
public abstract class VirtualLinearList(Axis axis) : AbstractVirtualList
{
    [Authored] public Edges padding;

    /// <summary>The size of a cell in the direction of the scrolling.</summary>
    [Authored(Required = true)] public float cellSize;

    [Authored] public float spacing;

    private Lanes Lanes => new(axis, padding, cellSize, spacing);

    public override Vector2 GetCenteredScrollPosition(int index) => Lanes.CenterOn(index, Content.Size, ViewportSize);

    protected override void OnInvalidate() => Content.Resize(axis, Lanes.LengthOf(ItemCount));

    protected override void PositionCell(SceneObject view, int index)
    {
        view.Transform.Stretch(padding);
        Lanes.Place(view.Transform, index);
    }

    protected override (int Start, int End) CalculateRawIndices(Rect window) => Lanes.Within(window);
}

/// <summary>A recycling list from the top down.</summary>
public sealed class VirtualVerticalList() : VirtualLinearList(Axis.Vertical);

/// <summary>A recycling list from left to right.</summary>
public sealed class VirtualHorizontalList() : VirtualLinearList(Axis.Horizontal);
