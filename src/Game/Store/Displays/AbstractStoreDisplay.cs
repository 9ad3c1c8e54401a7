using Game.Online.Platform.Payments;

namespace Game.Store;

/// <summary>One section of the shop, which draws the listings of one store.</summary>
public abstract class AbstractStoreDisplay : Component
{
    /// <summary>Takes the store's own title, where that has one.</summary>
    [Authored] public Text? title;

    protected virtual IEnumerable<AbstractListingDisplay> Displays => [];

    public abstract void Set(PlayerStoreView store, Action<IListingDisplay> onPurchase);

    /// <summary>Where a listing is drawn, so that the shop can scroll to it; null if it is not.</summary>
    public virtual Transform? FindListingTransform(string listingSymbol) =>
        Displays.FirstOrDefault(display => display.Owner.ActiveSelf && display.Listing?.symbol == listingSymbol)?.Transform;

    protected void ShowTitleOf(PlayerStoreView store)
    {
        if (store.title.Length > 0)
            title?.Value = store.title;
    }
}
