using Engine.Drawing;
using Game.Ui;
using Game.Ui.UISystem;

namespace Game.Ads;

/// <summary>Base class of a button that shows a pile of premium currency, and turns grey while it cannot be used.</summary>
public abstract class CurrencyPileButton : Component
{
    public static readonly ImageRef HARD_CURRENCY_PILE_ICON_IMAGEREF = new("shopimages/hard_currency_pack_1");

    private static readonly Color Grey = new(0.5f, 0.5f, 0.5f);

    [Authored(Required = true)] public WebSprite hardCurrencyPileIcon = null!;
    [Authored] public Image? hardCurrencyTopIcon;
    [Authored] public Image? backgroundImage;

    protected override void OnCreated() => hardCurrencyPileIcon.ImageRef = HARD_CURRENCY_PILE_ICON_IMAGEREF;

    protected void ShowUsable(Button button, bool isUsable)
    {
        button.Interactable = isUsable;
        foreach (var image in (Image?[])[backgroundImage, hardCurrencyPileIcon.ImageCom, hardCurrencyTopIcon])
            image?.Color = isUsable ? Color.White : Grey;
    }
}
