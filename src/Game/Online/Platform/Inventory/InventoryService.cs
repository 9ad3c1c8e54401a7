namespace Game.Online.Platform.Inventory;

/// <summary>
/// What the player owns, as the platform sees it. A scope is a currency or a group of items; each gets the whole.
/// </summary>
public sealed class InventoryService(PlatformService platform, PlatformRequester requester)
    : PlatformSubscribable<InventoryResponse, InventoryView>(platform, requester, "inventory")
{
    private readonly InventoryView _view = new();

    protected override void OnRefresh(InventoryResponse data)
    {
        data.MergeView(_view);
        foreach (var scope in _view.currencies.Keys.Concat(_view.items.Keys).ToArray())
            Notify(scope, _view);
    }
}
