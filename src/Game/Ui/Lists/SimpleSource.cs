namespace Game.Ui;

/// <summary>Hands each item of a list to the <typeparamref name="TView"/> on its view.</summary>
public class SimpleSource<TItem, TView>(IReadOnlyList<TItem>? items) : IListSource where TView : class, IViewFor<TItem>
{
    public int Count => items?.Count ?? 0;

    public void SetItem(SceneObject view, int index)
    {
        var shown = view.Get<TView>() ?? throw new InvalidOperationException($"Expected a {typeof(TView).Name} on {view}.");
        shown.Set(items![index]);
    }
}

/// <summary>Brings its own template for all items.</summary>
public sealed class SimpleSourceWithTemplate<TItem, TView>(IReadOnlyList<TItem>? items, SceneObject? template)
    : SimpleSource<TItem, TView>(items), ITemplateSource where TView : class, IViewFor<TItem>
{
    public SceneObject? TemplateAt(int index) => template;
}
