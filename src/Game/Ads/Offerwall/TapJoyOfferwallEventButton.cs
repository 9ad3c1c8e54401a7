namespace Game.Ads;

/// <summary>Dresses a <see cref="TapjoyOfferwallButton"/> with a pile of premium currency.</summary>
public sealed class TapJoyOfferwallEventButton : CurrencyPileButton
{
    [Authored(Required = true)] public TapjoyOfferwallButton tapJoyButton = null!;

    /// <summary>Whether it shows only while the wall is allowed and ready. Otherwise it can always be used.</summary>
    [Authored] public bool tapJoyDirectly = true;

    private bool IsAvailable => !tapJoyDirectly || tapJoyButton is { levelOverrideAllowed: true, tapjoyReady: true };

    public void SetLevelAllowedAndEnable(bool allowed) => Change(() => tapJoyButton.SetLevelAllowedAndEnable(allowed));

    public void SetReadyAndEnable(bool isReady) => Change(() => tapJoyButton.SetReady(isReady));

    public void EnableButton()
    {
        tapJoyButton.Owner.ActiveSelf = true;
        ShowUsable(tapJoyButton.offerwallButton, true);
    }

    public void DisableButton()
    {
        if (tapJoyDirectly)
            ShowUsable(tapJoyButton.offerwallButton, false);
    }

    protected override void OnFirstFrame()
    {
        if (IsAvailable)
            EnableButton();
    }

    private void Change(Action tellWrappedButton)
    {
        if (tapJoyDirectly)
            tellWrappedButton();
        if (IsAvailable)
            EnableButton();
        else
            tapJoyButton.HideButton();
    }
}
