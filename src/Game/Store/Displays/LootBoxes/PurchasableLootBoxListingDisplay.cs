using Game.Online.Platform.Payments;
using Game.Ui;

namespace Game.Store;

/// <summary>A loot box with a price, and a button that shows its odds.</summary>
public sealed class PurchasableLootBoxListingDisplay : LootBoxListingDisplay
{
    [Authored(Required = true)] public WebSprite banner = null!;
    [Authored(Required = true)] public Text buyCurrencyAmount = null!;
    [Authored(Required = true)] public WebSprite buyCurrencyIcon = null!;
    [Authored(Required = true)] public Button buyButton = null!;
    [Authored(Required = true)] public Button dropRatePopupButton = null!;

    protected override void OnCreated()
    {
        buyButton.Clicked.Add(Purchase);
        dropRatePopupButton.Clicked.Add(() =>
        {
            if (Listing?.FirstSpec() is { } lootBox)
                DropRatePopupPanel.OpenWith(Listing.DefaultTitle(), lootBox);
        });
    }

    protected override void Draw(PlayerListingView listing)
    {
        base.Draw(listing);
        listing.PopulatePriceDisplay(buyCurrencyIcon, buyCurrencyAmount);
        if (listing.offer.images is [var images, ..])
            banner.ImageRef = images.large.ToImageRef();
        else
            Log.Error($"The loot box listing {listing.symbol} has no images.", this);
    }
}
