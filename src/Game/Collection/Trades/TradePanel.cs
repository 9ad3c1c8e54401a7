using Game.Analytics;
using Game.Audio;
using Game.Online.Resources;
using Game.Rewards;
using Game.Rewards.Core.Loot;
using Game.Store;
using Game.Ui;

namespace Game.Collection;

/// <summary>
/// Shows a trade. The player picks what to receive and accepts, rejects it, or closes the panel to decide later.
/// </summary>
public sealed class TradePanel : UIPanel
{
    [Authored(Required = true)] public Button confirmButton = null!;
    [Authored(Required = true)] public Button dismissButton = null!;
    [Authored(Required = true)] public TradeItemDisplay askDisplay = null!;
    [Authored(Required = true)] public ReceiveEntry[] receiveEntries = [];
    [Authored] public SoundFX? tradeSound;

    private TradeStatus? _trade;
    private int _selected;

    /// <summary>Has the server fill the trade first, if it is empty.</summary>
    public static void OpenWith(TradeStatus tradeStatus)
    {
        var uiMgr = UIMgr.Current;
        uiMgr.LoadPanel<TradePanel>();
        uiMgr.AddLock(tradeStatus);
        ResolveTrade(tradeStatus, () =>
        {
            uiMgr.GotoPanel<TradePanel>(panel => panel._trade = tradeStatus);
            uiMgr.RemoveLock(tradeStatus);
        });
    }

    /// <summary>
    /// Calls back once the trade is filled and can be shown. A failure lifts the trade's lock and is reported.
    /// </summary>
    public static void ResolveTrade(TradeStatus trade, Action callback)
    {
        if (trade.state == TradeStatus.State.Populated)
        {
            ResourceCache.Current.WaitForComplete(callback);
            return;
        }

        TradeController.Populate(trade.id, callback, response =>
        {
            UIMgr.Current.RemoveLock(trade);
            ErrorLogger.HandleError(response);
        });
    }

    public override void OnStandaloneRun()
    {
        _trade = new TradeStatus
        {
            ask = Side(SampleGoods.Ribbon, 3),
            receives = [Side(SampleGoods.Hoot, 4), Side(SampleGoods.Pim, 8)],
        };

        static TradeResource Side(Resource goods, int amount) => new() { ResourceId = goods.id, amount = amount };
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        confirmButton.Clicked.Add(Confirm);
        dismissButton.Clicked.Add(Dismiss);
        foreach (var (index, entry) in receiveEntries.Index())
            entry.toggle.ValueChanged.Add(isOn => _selected = isOn ? index : _selected);
    }

    protected override void OnOpen()
    {
        var trade = _trade!;
        askDisplay.SetAsAsk(trade.ask!);
        _selected = 0;
        foreach (var (index, entry) in receiveEntries.Index())
        {
            entry.toggle.Owner.ActiveSelf = index < trade.receives.Length;
            entry.toggle.SetIsOnWithoutNotify(index == _selected);
            if (index < trade.receives.Length)
                entry.display.Set(trade.receives[index]);
        }

        confirmButton.Interactable = trade.ask!.HasEnough;
        EventBuilder.TradePresented(trade).Track();
    }

    protected override void OnCloseClicked()
    {
        EventBuilder.TradeCompleted(EventBuilder.TradeCompletionStatus.Wait, _trade!).Track();
        Close();
    }

    protected override void OnExitComplete()
    {
        _trade = null;
        askDisplay.Clear();
        Array.ForEach(receiveEntries, entry => entry.display.Clear());
    }

    private void Confirm()
    {
        uiMgr.IsUILocked = true;
        TradeController.Execute(_trade!.id, _selected, OnTradeSuccess, ErrorLogger.HandleErrorUnlockUI);
        EventBuilder.TradeCompleted(EventBuilder.TradeCompletionStatus.Accept, _trade, _selected).Track();
    }

    private void OnTradeSuccess(GrantableReward[] rewards)
    {
        uiMgr.IsUILocked = false;
        tradeSound?.PlayOnce();
        RewardFlow.ShowBasic(rewards, next: null);
        Close();
    }

    private void Dismiss()
    {
        _trade!.Dismiss(ErrorLogger.HandleError);
        EventBuilder.TradeCompleted(EventBuilder.TradeCompletionStatus.Reject, _trade).Track();
        Close();
    }

    /// <summary>One of the things that the player can choose.</summary>
    [Authored]
    public sealed class ReceiveEntry
    {
        public TradeItemDisplay display = null!;
        public Toggle toggle = null!;
    }
}
