/*
 * Splits an item's index into a row along the scrolling axis (index / limit) and a column across
 * it (index % limit), and leaves the measuring of both to Lanes.
 */
namespace Game.Ui;

/// <summary>A recycling list with several cells side by side.</summary>
public sealed class VirtualGridList : AbstractVirtualList
{
    [Authored] public Edges padding;

    /// <summary>The direction of the scrolling.</summary>
    [Authored] public Axis axis;

    [Authored] public Vector2 cellSize = new(100);
    [Authored] public Vector2 spacing;

    /// <summary>How many stand side by side.</summary>
    [Authored] public int limit { get; set => field = Math.Max(1, value); } = 1;

    private Lanes Rows => LanesOn(axis);

    private Lanes Columns => LanesOn(axis == Axis.Horizontal ? Axis.Vertical : Axis.Horizontal);

    public override Vector2 GetCenteredScrollPosition(int index) => Rows.CenterOn(index / limit, Content.Size, ViewportSize);

    protected override void OnInvalidate()
    {
        // Rounds up, so that a last row that is not full still gets its space: 7 items with a
        // limit of 3 make (7 + 2) / 3 = 3 rows.
        Content.Resize(Rows.Axis, Rows.LengthOf((ItemCount + limit - 1) / limit));
        Content.Resize(Columns.Axis, Columns.LengthOf(limit));
    }

    protected override void PositionCell(SceneObject view, int index)
    {
        Rows.Place(view.Transform, index / limit);
        Columns.Place(view.Transform, index % limit);
    }

    protected override (int Start, int End) CalculateRawIndices(Rect window)
    {
        var (start, end) = Rows.Within(window);
        // From rows to items. With 7 items, 3 rows of 3 end at 9; the base class clamps that to
        // the count.
        return (start * limit, end * limit);
    }

    private Lanes LanesOn(Axis along) => new(along, padding, cellSize[(int)along], spacing[(int)along]);
}
