using Game.Online.Resources;
using Game.Rewards;
using Game.Rewards.Core.Loot;

namespace Game.Store;

public sealed partial class ShopPanel
{
    /// <summary>A purchase that began with a tap on a listing in the shop. Its display may end it in a way of its own.</summary>
    public sealed class PurchaseFlow(IListingDisplay display, ShopPanel panel)
        : ListingPurchase(display.Store!, display.Listing!, panel.purchaseSound)
    {
        private readonly string _symbol = display.Listing!.symbol;

        // What a nap pays changes with the boost. Another nap may come back to the shelf meanwhile, and take its display.
        protected override string ConfirmationMessage =>
            display is TimeSkipListingDisplay timeSkip && timeSkip.Listing?.symbol == _symbol
                ? timeSkip.GetConfirmationMessageText()
                : base.ConfirmationMessage;

        protected override Action? BackFromStore => panel._backAction;

        protected override void Deliver(GrantableReward[] rewards)
        {
            if (display is TimeSkipListingDisplay timeSkip && panel.IsOpen)
                panel.currencyCollectAnimation.AnimateFrom(timeSkip.currencyOrigin);

            // A late answer finds the player elsewhere, perhaps in a fight.
            Action? backToShop = panel.IsOpen ? panel.Open : null;
            if (!display.TryCustomPurchaseCompleteFlow(rewards))
                ResourceCache.Current.WaitForComplete(() => RewardFlow.ShowBasic(rewards, backToShop));
        }

        protected override void Report(Online.GameServer.Purchasing.PurchaseError error)
        {
            if (error.ErrorString().Contains(EventPurchaseCancelledPopupPanel.Marker))
            {
                EventPurchaseCancelledPopupPanel.OpenWith(error);
                return;
            }

            ErrorLogger.Tell(
                LanguageManager.Get("StorePurchaseErrorTitle"),
                LanguageManager.Get("StorePurchaseErrorMessage", PurchaseErrorHandler.Explain(error)));
        }
    }
}
