namespace Game.Store;

/// <summary>Stand-in: shows on the shop's button that something waits there. Nothing ever does.</summary>
public sealed class StoreNotificationPoller : Component
{
    public string? GetShopFocus() => null;

    public void SetParticleSorting(int order) { }
}
