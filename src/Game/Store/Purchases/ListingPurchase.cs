using System.Collections;
using Game.Audio;
using Game.Currency;
using Game.Online.GameServer.Purchasing;
using Game.Online.Platform.Payments;
using Game.Rewards.Core.Loot;
using Game.Ui;

namespace Game.Store;

/// <summary>
/// One attempt to buy a listing, from the tap to the answer: it asks before premium currency is spent, checks the funds, and
/// locks the interface while the purchase runs. A slow answer lifts the lock, and still ends the purchase when it comes. Until
/// then the same listing is not bought again.
/// </summary>
public abstract class ListingPurchase(PlayerStoreView store, PlayerListingView listing, SoundFX? purchaseSound)
{
    private const float PatienceInSeconds = 10;

    private Routine? _pendingWait;
    private bool _isPendingPopupShowing;

    protected virtual string ConfirmationMessage =>
        LanguageManager.Get("StorePurchaseConfirmationMessage", listing.DefaultTitle(), listing.LocalizedPrice());

    /// <summary>What the shop does when it closes, if the player goes there for lack of funds.</summary>
    protected abstract Action? BackFromStore { get; }

    public void Execute()
    {
        if (listing.offer is not { coupons: <= 0, price: { type: Price.InGameCurrency } price })
        {
            StartPurchase();
        }
        // Other currencies are spent without a question, unless the click may have been meant for the answer to an earlier one.
        else if (price.amount > 0 && (price.symbol == CurrencySymbols.Hard || Runtime.Pointer.GoesOnFromAnswer))
        {
            ConfirmationPopupPanel.Build().TTitle("StorePurchaseConfirmationTitle")
                .Message(() => StoreService.Current.IsOnSale(listing) ? ConfirmationMessage : null)
                .TConfirmText("Buy").StartOnCancel().OnConfirm(DoDirectPurchase).Open();
        }
        else
        {
            DoDirectPurchase();
        }
    }

    public void DoDirectPurchase()
    {
        // Where there is no way to more, the check would run the way back at once, although the player has gone nowhere.
        var currency = CurrencyController.Held(listing.offer.price.symbol);
        var back = CurrencyController.IsOnSale(currency?.Archetype) ? BackFromStore : null;
        CurrencyController.CheckPurchase(
            currency, listing.offer.price.amount, StartPurchase, back,
            onStoreOpened: UIMgr.Current.ClosePanel<ShardPopupPanel>, onCancelled: null);
    }

    public void StartPurchase()
    {
        if (!StoreService.Current.PurchasesUnderWay.Add(listing.symbol))
        {
            TellPending();
            return;
        }

        UIMgr.Current.AddLock(this);
        _pendingWait = ServiceManager.Resolve<CoroutineService>().StartRoutine(WaitForAnswer());
        ServiceManager.Resolve<PurchaseService>().Purchase(store, listing, OnPurchaseComplete, OnPurchaseError);
    }

    public void OnPurchaseComplete(GrantableReward[] rewards)
    {
        EndWaiting();
        purchaseSound?.PlayOnce();
        Deliver(rewards);
    }

    public void OnPurchaseError(Online.GameServer.Purchasing.PurchaseError error)
    {
        EndWaiting();

        // Whoever has left the till knows that nothing was bought.
        if (error is DefaultPurchaseError { message: PaymentDelegateIAP.CancelledError })
            return;

        if (error is PurchaseDirectError { response: { NeedsRestart: true } response })
            ErrorLogger.HandleError(response);
        else if (error is PurchaseIAPError { errorCode: { MayBeDone: true } errorCode })
            ErrorLogger.HandlePlatformError(errorCode);
        else
            Report(error);
    }

    protected abstract void Deliver(GrantableReward[] rewards);

    protected abstract void Report(Online.GameServer.Purchasing.PurchaseError error);

    private IEnumerator WaitForAnswer()
    {
        // The time that the player takes at the till is not the server's.
        for (var waited = 0f; waited < PatienceInSeconds; waited += UIMgr.Current.IsPanelOpen<TillPanel>() ? 0 : Time.Delta)
            yield return null;

        UIMgr.Current.RemoveLock(this);
        TellPending();
    }

    private void TellPending()
    {
        _isPendingPopupShowing = true;
        ConfirmationPopupPanel.BuildNotice().TTitle("PurchasePendingTitle").TMessage("PurchasePendingBody")
            .OnConfirm(OnPopupGone).OnCancel(OnPopupGone).Open();

        void OnPopupGone() => _isPendingPopupShowing = false;
    }

    private void EndWaiting()
    {
        StoreService.Current.PurchasesUnderWay.Remove(listing.symbol);
        UIMgr.Current.RemoveLock(this);
        _pendingWait?.Stop();
        if (_isPendingPopupShowing)
            UIMgr.Current.ClosePanel<ConfirmationPopupPanel>();
    }
}
