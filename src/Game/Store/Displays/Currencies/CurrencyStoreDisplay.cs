using Game.Online.Platform.Payments;

namespace Game.Store;

/// <summary>A section with packs of one currency.</summary>
public sealed class CurrencyStoreDisplay : AbstractStoreDisplay
{
    [Authored(Required = true)] public CurrencyPackDisplay[] packDisplays = [];

    protected override IEnumerable<AbstractListingDisplay> Displays => packDisplays;

    public override void Set(PlayerStoreView store, Action<IListingDisplay> onPurchase)
    {
        ShowTitleOf(store);
        packDisplays.SetListings(store, onPurchase);
    }
}
