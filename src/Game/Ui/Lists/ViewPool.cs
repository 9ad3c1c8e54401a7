namespace Game.Ui;

/// <summary>The views of a short list. They are made from a template as needed, and hidden when they are left over.</summary>
public sealed class ViewPool<TView>(TView template, SceneObject parent) where TView : Component
{
    private readonly List<TView> _views = [];

    /// <returns>How many views show.</returns>
    public int Show<TItem>(IEnumerable<TItem> items, Action<TView, TItem> fill)
    {
        var count = 0;
        foreach (var item in items)
        {
            if (count == _views.Count)
                _views.Add(template.Instantiate(parent));
            _views[count].Owner.ActiveSelf = true;
            fill(_views[count++], item);
        }

        foreach (var view in _views.Skip(count))
            view.Owner.ActiveSelf = false;
        return count;
    }
}
