using Game.Idle;
using Game.Store;
using Tickwork;

namespace Game.Shell;

// Keeps the two offer buttons pointing at what the store offers now.
public sealed partial class MainHUDPanel
{
    [Authored(Required = true)] public OfferButton automationOfferButton = null!;
    [Authored(Required = true)] public OfferButton specialOfferButton = null!;

    private static StoreService Stores => StoreService.Current;

    public void ShowMostRecentAutomationOffer() =>
        ShowOffer(automationOfferButton, Stores.FindMostRecentAutomationOffer(), ShowMostRecentAutomationOffer);

    public void ShowMostRecentSpecialOffer() =>
        ShowOffer(specialOfferButton, Stores.FindMostRecentSpecialOffer(), ShowMostRecentSpecialOffer);

    private static void ShowOffer(OfferButton button, Offer? offer, Action onTimeComplete)
    {
        button.Owner.ActiveSelf = offer is not null;
        if (button.Owner.ActiveSelf)
            button.Set(offer, onTimeComplete);
    }

    /// <summary>Shows the latest offers, once there is a shop.</summary>
    private void ShowMostRecentOffers()
    {
        if (!storeToggle.IsRunning)
            return;
        ShowMostRecentAutomationOffer();
        ShowMostRecentSpecialOffer();
    }

    private void InitOfferButtons()
    {
        automationOfferButton.Owner.ActiveSelf = specialOfferButton.Owner.ActiveSelf = false;
        WhileOpen.Listen<BuyGeneratorAction>(OnGeneratorPurchased);
        WhileOpen.Listen<AutomateGeneratorAction>(OnGeneratorAutomated);
        WhileOpen.OnStoreUpdate(OnStoreUpdate);
    }

    private void OnGeneratorPurchased(BuyGeneratorAction purchase)
    {
        var stageSymbol = _host!.ServerContent.StageArchetype?.full_resource_symbol;
        if (Stores.FindAutomationOffer(stageSymbol, purchase.generator) is not { } offer)
            return;

        ShowOffer(automationOfferButton, offer, ShowMostRecentAutomationOffer);
        OfferInterruptPanel.OpenWith(offer);
    }

    private void OnGeneratorAutomated(AutomateGeneratorAction automation)
    {
        if (automationOfferButton.Owner.ActiveSelf && automationOfferButton.Generator == automation.generator)
            ShowMostRecentAutomationOffer();
    }

    private void OnStoreUpdate(StoreUpdateEvent update)
    {
        if (!storeToggle.IsRunning)
            return;
        if (update.key == StoreService.AutomationOffersStore)
            ShowMostRecentAutomationOffer();
        else if (update.key == StoreService.SpecialOffersStore)
            ShowMostRecentSpecialOffer();
    }
}
