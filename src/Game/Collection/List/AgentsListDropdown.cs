namespace Game.Collection;

/// <summary>Lets the player choose the order of the collection screen.</summary>
public sealed class AgentsListDropdown : Component
{
    [Authored(Required = true)] private Dropdown _dropdown = null!;
    [Authored(Required = true)] private AgentsListPanel _panel = null!;

    protected override void OnCreated()
    {
        // In the order of the indices of SortCollection.
        _dropdown.Options =
        [
            LanguageManager.Get("CollectionSortRarity"),
            LanguageManager.Get("CollectionSortAlpha"),
            LanguageManager.Get("CollectionSortUpgradable"),
            LanguageManager.Get("CollectionSortCurrentOp"),
        ];
        _dropdown.SetValueWithoutNotify(0);
        _dropdown.ValueChanged.Add(_panel.SortCollection);
    }
}
