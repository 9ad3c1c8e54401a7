namespace Game.Ui;

/// <summary>The items of a recycling list.</summary>
public interface IListSource
{
    int Count { get; }

    /// <summary>Fills a view, which may have shown another item before.</summary>
    void SetItem(SceneObject view, int index);
}

/// <summary>A list source whose items do not all look alike.</summary>
public interface ITemplateSource
{
    /// <returns>Null for the list's own template.</returns>
    SceneObject? TemplateAt(int index);
}
