/*
 * Derives the button's look from three facts: whether the level allows it, whether the wall has
 * content, and whether the service has given up connecting. SetReady makes that decision, and the
 * first frame ties the button to the service's click handler and events.
 */
using Game.Online.GameServer;

namespace Game.Ads;

/// <summary>Opens the offer wall. It can be used while the wall has content, and goes if the wall cannot connect.</summary>
public sealed class TapjoyOfferwallButton : Component
{
    [Authored(Required = true)] public Button offerwallButton = null!;

    /// <summary>The player's progress allows the button.</summary>
    public bool levelOverrideAllowed { get; private set; }

    public bool tapjoyReady { get; private set; }

    public void SetLevelAllowedAndEnable(bool allowed)
    {
        // Must be stored first, since SetReady reads it. A missing service counts as not ready.
        levelOverrideAllowed = allowed;
        SetReady(ServiceManager.Find<TapjoyService>() is { IsOfferwallReady: true });
    }

    public void SetReady(bool isReady)
    {
        tapjoyReady = isReady;
        // Giving up outranks the other two facts. Allowed without content leaves the button
        // visible but unusable, and not allowed hides it.
        if (ServiceManager.Find<TapjoyService>() is { HasGivenUp: true })
            HideButton();
        else if (isReady && levelOverrideAllowed)
            EnableButton();
        else
            DisableButton();
    }

    public void EnableButton() => Owner.ActiveSelf = offerwallButton.Interactable = true;

    public void DisableButton()
    {
        Owner.ActiveSelf = levelOverrideAllowed;
        offerwallButton.Interactable = false;
    }

    public void HideButton() => Owner.ActiveSelf = false;

    public void ShowOfferwallInfo() => TapjoyService.ShowOfferwallInfo();

    protected override void OnFirstFrame()
    {
        if (ServiceManager.Find<TapjoyService>() is not { } service)
        {
            Log.Warning("TapjoyService could not be resolved", this);
            return;
        }

        offerwallButton.Clicked.Add(service.ShowOfferwall);
        WhileAlive.Listen(TapjoyService.OFFERWALL_READY, () => SetReady(true));
        WhileAlive.Listen(TapjoyService.OFFERWALL_SHOWN, () => SetReady(false));
        WhileAlive.Listen(TapjoyService.TAPJOY_CONNECT_FAILED, HideButton);
        // Catches content that became ready before the listeners were added.
        SetReady(service.IsOfferwallReady);
    }
}
