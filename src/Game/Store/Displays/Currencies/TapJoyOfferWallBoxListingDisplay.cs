using Game.Social;
using Game.Ui;
using Game.Ui.UISystem;

namespace Game.Store;

/// <summary>The shop's tile for the offer wall, where premium currency is earned instead of bought.</summary>
public sealed class TapJoyOfferWallBoxListingDisplay : Component
{
    public readonly ImageRef HARD_CURRENCY_BOX_ICON_IMAGEREF = new("shopimages/hard_currency_pack_2");
    public readonly ImageRef HARD_CURRENCY_PILE_ICON_IMAGEREF = new("shopimages/hard_currency_pack_1");

    [Authored(Required = true)] public WebSprite hardCurrencyBoxIcon = null!;
    [Authored(Required = true)] public WebSprite hardCurrencyPileIcon = null!;
    [Authored(Required = true)] public Text titleText = null!;
    [Authored(Required = true)] public Text purchaseText = null!;
    [Authored(Required = true)] public Button button = null!;

    public void SetLevelAllowedAndEnable(bool allowed) => Owner.ActiveSelf = allowed;

    protected override void OnFirstFrame()
    {
        hardCurrencyBoxIcon.ImageRef = HARD_CURRENCY_BOX_ICON_IMAGEREF;
        hardCurrencyPileIcon.ImageRef = HARD_CURRENCY_PILE_ICON_IMAGEREF;
        titleText.Value = LanguageManager.Get("TapJoyListingText");
        purchaseText.Value = LanguageManager.Get("TapJoyListingButton");
        button.Clicked.Add(SocialEngagementPopupPanel.OpenWith);
    }
}
