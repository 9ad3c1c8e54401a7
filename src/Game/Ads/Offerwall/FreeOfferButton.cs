using Game.Social;

namespace Game.Ads;

/// <summary>
/// The head-up display's way to the free offers. It is authored inactive, and shows once the display allows it.
/// </summary>
public sealed class FreeOfferButton : CurrencyPileButton
{
    [Authored(Required = true)] public Button openButton = null!;

    public void SetLevelAllowedAndEnable(bool value)
    {
        if (value)
            EnableButton();
        else
            Owner.ActiveSelf = false;
    }

    public void EnableButton()
    {
        Owner.ActiveSelf = true;
        ShowUsable(openButton, true);
    }

    public void DisableButton() => ShowUsable(openButton, false);

    protected override void OnCreated()
    {
        base.OnCreated();
        openButton.Clicked.Add(SocialEngagementPopupPanel.OpenWith);
    }
}
