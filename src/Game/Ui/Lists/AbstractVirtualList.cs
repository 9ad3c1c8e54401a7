namespace Game.Ui;

/// <summary>
/// A long list in a scroll view, of which only the items in sight have a view. Those that scroll out are used again for those
/// that scroll in. Subclasses say where the cells are.
/// </summary>
public abstract class AbstractVirtualList : Component
{
    [Authored(Required = true)] public ScrollView scrollView = null!;

    /// <summary>The template for the items for which the source names none.</summary>
    [Authored(Required = true)] public SceneObject tileTemplate = null!;

    /// <summary>How many items on either side of those in sight have a view as well.</summary>
    [Authored] public int buffer;

    private readonly Dictionary<int, Cell> _activeCells = [];
    private readonly List<Cell> _pool = [];
    private SceneObject? _poolParent;
    private IListSource? _source;
    private Vector2 _laidOutFor;

    /// <summary>The first item that has a view.</summary>
    public int StartIndex { get; private set; }

    /// <summary>One more than the last item that has a view.</summary>
    public int EndIndex { get; private set; }

    protected int ItemCount => _source?.Count ?? 0;

    protected Transform Content => scrollView.Content;

    protected Vector2 ViewportSize => scrollView.Viewport.Size;

    public void SetSource(IListSource? source)
    {
        _source = source;
        Invalidate();
    }

    public void RemoveSource() => SetSource(null);

    public void SetSourceAndCenterOn(IListSource? source, int index)
    {
        _source = source;
        OnInvalidate();
        scrollView.StopMovement();
        Content.Position = GetCenteredScrollPosition(index);
        Refresh(refill: true);
    }

    /// <summary>Measures the list anew and fills every view again. Call it when the items have changed.</summary>
    public void Invalidate()
    {
        OnInvalidate();
        Refresh(refill: true);
    }

    /// <summary>Forgets the source, and destroys all views.</summary>
    public void Clear()
    {
        foreach (var cell in _activeCells.Values)
            cell.View.Destroy();
        _activeCells.Clear();
        _pool.Clear();
        _poolParent?.Destroy();
        _poolParent = null;
        _source = null;
        StartIndex = EndIndex = 0;
    }

    /// <summary>The view of an item, if it has one now.</summary>
    public SceneObject? GetCell(int index) => _activeCells.GetValueOrDefault(index).View;

    /// <summary>The position of the content at which the item is as near to the middle as the ends allow.</summary>
    public abstract Vector2 GetCenteredScrollPosition(int index);

    protected override void OnFirstFrame()
    {
        Invalidate();
        scrollView.ValueChanged.Add(_ => Refresh(refill: false));
    }

    // A window can be resized, which shows more or fewer items without any scrolling.
    protected override void OnLateFrame()
    {
        if (_laidOutFor != ViewportSize)
            Refresh(refill: false);
    }

    /// <summary>Gives the content the size of all items together.</summary>
    protected abstract void OnInvalidate();

    /// <summary>Places a view, which is a child of the content.</summary>
    protected abstract void PositionCell(SceneObject view, int index);

    /// <param name="window">The part of the content that is in sight, from its upper left, y down.</param>
    /// <returns>The items in it, the end excluded. They need not exist.</returns>
    protected abstract (int Start, int End) CalculateRawIndices(Rect window);

    private (int Start, int End) CalculateActiveIndices()
    {
        var position = Content.Position;
        var beforePivot = Content.SizeOffset * new Vector2(Content.Pivot.X, 1 - Content.Pivot.Y);
        var corner = new Vector2(beforePivot.X - position.X, beforePivot.Y + position.Y);
        var (start, end) = CalculateRawIndices(new Rect(corner, ViewportSize));
        end = Math.Clamp(end + buffer, 0, ItemCount);
        return (Math.Clamp(start - buffer, 0, end), end);
    }

    /// <param name="refill">Also the views that stay.</param>
    private void Refresh(bool refill)
    {
        _laidOutFor = ViewportSize;
        var (start, end) = CalculateActiveIndices();
        if (!refill && (start, end) == (StartIndex, EndIndex))
            return;

        for (var index = StartIndex; index < EndIndex; index++)
        {
            if (index < start || index >= end)
                ReturnCell(index);
        }

        // Filling a view may shorten the list, or have it filled anew.
        (StartIndex, EndIndex) = (start, end);
        for (var index = start; index < Math.Min(EndIndex, ItemCount); index++)
        {
            if (refill || !_activeCells.ContainsKey(index))
                ActivateCell(index);
        }
        CommitToPool();
    }

    private void ActivateCell(int index)
    {
        var template = (_source as ITemplateSource)?.TemplateAt(index) ?? tileTemplate;
        if (!_activeCells.TryGetValue(index, out var cell) || cell.Template != template || !cell.View.IsAlive())
        {
            ReturnCell(index);
            cell = _activeCells[index] = TakeCell(template);
            PositionCell(cell.View, index);
        }
        _source?.SetItem(cell.View, index);
    }

    private Cell TakeCell(SceneObject template)
    {
        // In the order in which they were given back, so that a list that is filled anew has the same views in the same places, and
        // the keyboard's focus too.
        for (var place = 0; place < _pool.Count; place++)
        {
            var cell = _pool[place];
            if (cell.Template != template || !cell.View.IsAlive())
                continue;

            _pool.RemoveAt(place);
            cell.View.SetParent(Content.Owner);
            return cell;
        }

        // A template that stands in the panel's own file is switched off there.
        var view = template.Instantiate(Content.Owner);
        view.ActiveSelf = true;
        return new Cell(view, template);
    }

    private void ReturnCell(int index)
    {
        if (_activeCells.Remove(index, out var cell))
            _pool.Add(cell);
    }

    /// <summary>Hides what is left over only now, so that a view that was taken again at once is never switched off.</summary>
    private void CommitToPool()
    {
        _pool.RemoveAll(cell => !cell.View.IsAlive());
        foreach (var cell in _pool)
            cell.View.SetParent(_poolParent ??= new SceneObject("PoolParent", Owner) { ActiveSelf = false });
    }

    private readonly record struct Cell(SceneObject View, SceneObject Template);
}
