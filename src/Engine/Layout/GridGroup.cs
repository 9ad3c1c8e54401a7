using Engine.Authoring;

namespace Engine.Layout;

/// <summary>
/// Children in cells of one size, row after row from the top. A last row that is not full is aligned by itself.
/// </summary>
public sealed class GridGroup : LayoutGroup
{
    [Authored] public Vector2 CellSize { get; set => Change(ref field, value); } = new(100);

    [Authored] public Vector2 Spacing { get; set => Change(ref field, value); }

    /// <summary>0 for as many as fit, or as <see cref="Rows"/> makes necessary.</summary>
    [Authored] public int Columns { get; set => Change(ref field, value); }

    /// <summary>The most rows of a grid that grows sideways.</summary>
    [Authored] public int Rows { get; set => Change(ref field, value); }

    protected override Extent MeasureMembers(Axis axis, IReadOnlyList<SceneObject> members)
    {
        var count = members.Count;
        return axis == Axis.Vertical ? Extent.Exactly(Span(axis, RowsFor(count)))
            : Columns > 0 || Rows > 0 ? Extent.Exactly(Span(axis, Math.Min(count, ColumnsFor(count))))
            : new Extent(Span(axis, Math.Min(count, 1)), Span(axis, count));
    }

    protected override void Arrange(Axis axis, IReadOnlyList<SceneObject> members)
    {
        var (columns, rows) = (ColumnsFor(members.Count), RowsFor(members.Count));
        for (var index = 0; index < members.Count; index++)
        {
            var (row, column) = Math.DivRem(index, columns);
            var inRow = Math.Min(columns, members.Count - row * columns);
            var (place, inLine) = axis == Axis.Horizontal ? (column, inRow) : (row, rows);
            Place(members[index], axis, StartOf(axis, Span(axis, inLine)) + place * Pitch(axis), CellSize[(int)axis]);
        }
    }

    private float Pitch(Axis axis) => (CellSize + Spacing)[(int)axis];

    private float Span(Axis axis, int cells) => cells == 0 ? 0 : cells * Pitch(axis) - Spacing[(int)axis];

    private int ColumnsFor(int count) => Math.Max(1,
        Columns > 0 ? Columns
        : Rows > 0 ? (count + Rows - 1) / Rows
        : (int)Math.Min(count, (Room(Axis.Horizontal) + Spacing.X + 0.01f) / Pitch(Axis.Horizontal)));

    private int RowsFor(int count) => (count + ColumnsFor(count) - 1) / ColumnsFor(count);
}
