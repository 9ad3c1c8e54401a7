using Game.Online.Platform.Payments;
using Game.Online.Resources;
using Game.Rewards.Core.Loot;
using Game.Ui;

namespace Game.Store;

/// <summary>
/// Shards of one agent or generator. Its button opens a popup, in which they can be bought several times over.
/// </summary>
public sealed class ShardListingDisplay : AbstractListingDisplay, IResourceCallback
{
    [Authored(Required = true)] public ShardCardDisplay shardCard = null!;
    [Authored(Required = true)] public Button purchaseButton = null!;
    [Authored(Required = true)] public WebSprite currencyIcon = null!;
    [Authored(Required = true)] public Text cost = null!;

    private Resource? _resource;

    public void OnResourceFetched(Resource? resource)
    {
        if (!this.IsAlive() || resource is null || resource.full_resource_symbol != Listing?.FirstSpec())
            return;

        _resource = resource;
        shardCard.Set(resource, shouldTween: false);
    }

    /// <summary>The popup shows what was bought, unless it has closed because the listing sold out.</summary>
    public override bool TryCustomPurchaseCompleteFlow(GrantableReward[] rewards)
    {
        if (UIMgr.Current.FindPanelIfExists<ShardPopupPanel>() is not { IsOpen: true } popup || !popup.IsAbout(Listing))
            return false;

        popup.UpdatePanel(Listing!);
        return true;
    }

    protected override void OnCreated() => purchaseButton.Clicked.Add(() =>
    {
        if (_resource is not null)
            ShardPopupPanel.OpenWith(Listing!, _resource, Purchase);
    });

    protected override void Draw(PlayerListingView listing)
    {
        _resource = null;
        listing.PopulatePriceDisplay(currencyIcon, cost);
        shardCard.ShowQuantityOf(listing);
        if (listing.FirstSpec() is { } symbol)
            ResourceCache.Current.FetchBySymbol(symbol, this);

        // A parcel that was opened over the shop may have held shards of the same.
        WhileSet.OnPanelExited(_ => OnResourceFetched(_resource));
    }
}
