namespace Game.Online.Platform.Inventory;

public sealed class InventoryResponse
{
    public List<Currency> currencies = [];
    public List<ItemGroup> items = [];

    /// <summary>A currency that the reply leaves out keeps its last amount. The items are replaced altogether.</summary>
    public void MergeView(InventoryView view)
    {
        foreach (var currency in currencies)
            view.currencies[currency.id] = currency.amount;

        view.items.Clear();
        foreach (var group in items.GroupBy(group => group.id))
        {
            view.items[group.Key] =
            [
                .. group.SelectMany(entry => entry.items)
                    .Select(item => new ItemView(item.id, item.properties.ToLatest(entry => entry.name, entry => entry.value))),
            ];
        }
    }
}

public sealed record Currency(string id, long amount);

public sealed class ItemGroup
{
    public string id = "";
    public List<Item> items = [];
}

public sealed class Item
{
    public string id = "";
    public List<ItemProperty> properties = [];
}

public sealed record ItemProperty(string name = "", string value = "");

/// <summary>All replies so far, merged: amounts by currency, and items by group.</summary>
public sealed class InventoryView
{
    public readonly Dictionary<string, long> currencies = [];
    public readonly Dictionary<string, List<ItemView>> items = [];
}

public sealed record ItemView(string id, Dictionary<string, string> properties);
