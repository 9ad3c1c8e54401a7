using Engine.Drawing;
using Game.Currency;
using Game.Online.Platform.Payments;
using Game.Online.Resources;
using Game.Rewards;
using Game.Ui;
using ImageRef = Game.Ui.UISystem.ImageRef;

namespace Game.Store;

/// <summary>What every view asks of a listing: its title, its picture, its price.</summary>
public static class PlayerListingViewExtensions
{
    private static readonly ImageRef CouponIcon = new("icon_chit", "ui_icons_general");

    public static string DefaultTitle(this PlayerListingView listing) =>
        listing.offer.titles.FirstOrDefault() ?? listing.FirstSpec() ?? LanguageManager.Get("Error");

    /// <summary>The largest picture of the first set.</summary>
    public static ImageRef? DefaultImage(this PlayerListingView listing) => listing.offer.images is [var images, ..]
        ? images.large.ToImageRef() ?? images.medium.ToImageRef() ?? images.small.ToImageRef()
        : null;

    public static ImageRef? ToImageRef(this Online.Platform.Payments.ImageRef? image) =>
        image?.file is null ? null : new ImageRef(image.file, image.atlas_info);

    /// <summary>The symbol of the first thing that it gives.</summary>
    public static string? FirstSpec(this PlayerListingView listing) => listing.offer.obtain.FirstOrDefault()?.spec;

    /// <summary>Starts fetching the definitions of all that it gives.</summary>
    public static void FetchObtains(this PlayerListingView listing) =>
        listing.offer.obtain.ForEach(obtain => ResourceCache.Current.FetchBySymbol(obtain.spec, null));

    /// <summary>The price in words, such as "8 Sunstones".</summary>
    public static string LocalizedPrice(this PlayerListingView listing) => listing.offer.price switch
    {
        _ when listing.offer.coupons > 0 => LanguageManager.Get("StoreCouponPrice"),
        { type: Price.Sku } price => price.GetLocalizedText(),
        { type: Price.InGameCurrency } price => $"{price.amount} {CurrencyOf(price)?.NameFor(price.amount)}",
        _ => LanguageManager.Get("Error"),
    };

    /// <summary>The price as an icon and a number. A product of the device's store has its price tag and no icon.</summary>
    public static void PopulatePriceDisplay(this PlayerListingView listing, WebSprite currencyIcon, Text cost)
    {
        var price = listing.offer.price;
        var isCoupon = listing.offer.coupons > 0;
        currencyIcon.Owner.ActiveSelf = isCoupon || price.type == Price.InGameCurrency;
        currencyIcon.ImageRef = isCoupon ? CouponIcon : CurrencyOf(price)?.Icon;
        cost.Value = isCoupon ? LanguageManager.Get("StoreCouponPrice")
            : price.type == Price.InGameCurrency ? $"{price.amount}"
            : price.GetLocalizedText();
    }

    public static void PopulateBadgeDisplay(
        this PlayerListingView listing, Graphic badgeIcon, Text badgeText, BadgeData? badgeData, Material? badgeColor)
    {
        badgeIcon.Owner.ActiveSelf = badgeData is { enabled: true } && badgeColor is not null;
        badgeIcon.Material = badgeColor;
        badgeText.Value = badgeData?.title ?? "";
    }

    public static bool IsGeneratorAutomationOffer(this PlayerListingView listing, string? stageSymbol, string generatorSymbol) =>
        listing["stage"] is { } stage && stage == stageSymbol && listing["generator"] == generatorSymbol;

    private static CurrencyArchetype? CurrencyOf(Price price) =>
        ResourceCache.Current.GetCached(price.symbol) as CurrencyArchetype;
}
