using Engine.Drawing;
using Game.Online.Platform.Payments;
using Game.Ui;
using static Game.Store.BadgeData;

namespace Game.Store;

/// <summary>A pack of a currency, perhaps with a banner or a badge that recommends it.</summary>
public sealed class CurrencyPackDisplay : AbstractListingDisplay
{
    [Authored(Required = true)] public Text title = null!;
    [Authored(Required = true)] public Text cost = null!;
    [Authored(Required = true)] public WebSprite icon = null!;
    [Authored(Required = true)] public WebSprite currencyIcon = null!;
    [Authored(Required = true)] public Button purchaseButton = null!;
    [Authored(Required = true)] public Graphic badgeShopItemBannerIcon = null!;
    [Authored(Required = true)] public Text badgeShopItemBannerTitle = null!;
    [Authored(Required = true)] public Graphic badgeShopDealIcon = null!;
    [Authored(Required = true)] public Text badgeShopDealTitle = null!;
    [Authored] public Material? defaultBadgeColor;
    [Authored] public List<BadgeColorData> badgeColorData = [];

    /// <summary>The row for this colour and kind of badge; else the banner's row for this colour; else the default.</summary>
    public Material? GetBadgeColorMat(BadgeData badgeData)
    {
        var rows = badgeColorData.FindAll(row => row.color == badgeData.colorMaterial);
        var chosen = rows.Find(row => row.prefabName == badgeData.prefabName)
            ?? rows.FindLast(row => row.prefabName == BADGE_PREFAB_NAME.badge_shop_item_banner);
        return chosen is null ? defaultBadgeColor : chosen.material;
    }

    protected override void OnCreated() => purchaseButton.Clicked.Add(Purchase);

    protected override void Draw(PlayerListingView listing)
    {
        title.Value = LanguageManager.Get("StoreCurrencyPackQuantity", listing.offer.obtain.FirstOrDefault()?.count);
        icon.ImageRef = listing.DefaultImage();
        listing.PopulatePriceDisplay(currencyIcon, cost);

        // Both badges are set: packs move up when one before them sells out, and must not inherit its badge.
        var badge = new BadgeData(listing);
        var isDeal = badge.prefabName == BADGE_PREFAB_NAME.badge_shop_deal_icon;
        var color = GetBadgeColorMat(badge);
        listing.PopulateBadgeDisplay(badgeShopDealIcon, badgeShopDealTitle, isDeal ? badge : null, color);
        listing.PopulateBadgeDisplay(badgeShopItemBannerIcon, badgeShopItemBannerTitle, isDeal ? null : badge, color);
    }
}
