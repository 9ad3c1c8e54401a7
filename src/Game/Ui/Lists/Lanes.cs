namespace Game.Ui;

/// <summary>Rows or columns of one size along one axis of a list, counted from the top or the left.</summary>
internal readonly record struct Lanes(Axis Axis, Edges Padding, float CellSize, float Spacing)
{
    private int Along => (int)Axis;

    private float Lead => Axis == Axis.Horizontal ? Padding.Left : Padding.Top;

    private float Pitch => CellSize + Spacing;

    /// <summary>The length of so many cells, with the padding.</summary>
    public float LengthOf(int count) => CellSize * count + Spacing * Math.Max(0, count - 1) + Padding.Total[Along];

    public void Place(Transform cell, int lane) => cell.PlaceFromStart(Axis, StartOf(lane), CellSize);

    /// <summary>The lanes that reach into the window, the end excluded.</summary>
    public (int Start, int End) Within(Rect window)
    {
        var (from, to) = (window.Min[Along] - Lead, window.Max[Along] - Lead);
        return ((int)(from / Pitch), (int)((to + CellSize) / Pitch));
    }

    /// <summary>The position of a content that hangs by its upper left, with this lane in the middle of the viewport.</summary>
    public Vector2 CenterOn(int lane, Vector2 contentSize, Vector2 viewportSize)
    {
        var scrolled = Math.Clamp(
            StartOf(lane) - (viewportSize[Along] - CellSize) / 2, 0, Math.Max(0, contentSize[Along] - viewportSize[Along]));
        return Axis == Axis.Horizontal ? new Vector2(-scrolled, 0) : new Vector2(0, scrolled);
    }

    private float StartOf(int lane) => Lead + Pitch * lane;
}
