namespace Game.Ui;

/// <summary>
/// A view's subscription to one model at a time. Keep it in a field that is not <c>readonly</c>: it is a value, and a copy
/// would bind without the field knowing.
/// </summary>
public struct Binding
{
    private IBindable? _bindable;
    private BindMethod? _onUpdate;
    private BindMethod? _onDelete;

    public readonly bool IsBound => _bindable is not null;

    /// <summary>Follows <paramref name="bindable"/> in place of the model bound before, and updates the view at once.</summary>
    public void Bind(IBindable? bindable, BindMethod? onUpdated, BindMethod? onDeleted = null)
    {
        BindWithoutUpdate(bindable, onUpdated, onDeleted);
        if (bindable is not null)
            onUpdated?.Invoke();
    }

    /// <summary>Follows <paramref name="bindable"/> in place of the model bound before. A deletion does not unbind.</summary>
    public void BindWithoutUpdate(IBindable? bindable, BindMethod? onUpdated, BindMethod? onDeleted = null)
    {
        Unbind();
        _bindable = bindable;
        _onUpdate = onUpdated;
        _onDelete = onDeleted;
        if (bindable is null)
            return;

        if (onDeleted is not null)
            bindable.OnDelete += onDeleted;
        if (onUpdated is not null)
            bindable.OnUpdate += onUpdated;
    }

    public void Unbind()
    {
        if (_bindable is null)
            return;

        if (_onUpdate is not null)
            _bindable.OnUpdate -= _onUpdate;
        if (_onDelete is not null)
            _bindable.OnDelete -= _onDelete;
        _bindable = null;
    }
}
