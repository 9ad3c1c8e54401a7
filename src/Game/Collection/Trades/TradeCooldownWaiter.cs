using Game.Idle;
using Tickwork;

namespace Game.Collection;

/// <summary>Asks the server for the next trade when the cooldown of the current operation's last one is over.</summary>
public sealed class TradeCooldownWaiter : ITimerListener
{
    /// <summary>Keeps the request from arriving a moment too early by the server's clock.</summary>
    private const float Margin = 0.5f;

    private readonly ITimerService _timers;
    private readonly Subscriptions _whileWatching = new();
    private TradeStatus? _trade;
    private uint _timerId;

    /// <summary>Its subscription to the bus keeps it alive until the game restarts.</summary>
    public TradeCooldownWaiter(TickworkService simulation)
    {
        _timers = simulation.TimerService;
        simulation.Events.SubscribeEventListener<StageBeganEvent>(_ => SetTrade(simulation.ServerContent.trade));
    }

    public void SetTrade(TradeStatus? trade)
    {
        CancelWait();
        _trade = trade;
        _whileWatching.Clear();
        _whileWatching.Bind(trade, OnUpdated);
    }

    public void OnTimerEnded(ulong count, DateTime logicalFireTime)
    {
        _timerId = 0;
        if (_trade is not { } trade)
            return;

        if (trade.IsCoolingDown)
        {
            trade.NotifyStateChange();
            OnUpdated();
            return;
        }

        // The player asked for nothing, so a failure brings no dialog. The indicator shows anyway, and a tap asks again.
        TradeController.Populate(trade.id, trade.NotifyStateChange, _ => trade.NotifyStateChange());
    }

    public void UpdateProgression(float progression)
    {
    }

    public void OnUnsubscribe()
    {
    }

    private void OnUpdated()
    {
        CancelWait();
        if (_trade is { IsCoolingDown: true })
            _timers.Subscribe(this, _trade.NextTime.SecondsFromNow + Margin, out _timerId, loop: false);
    }

    private void CancelWait()
    {
        if (_timerId != 0)
            _timers.Unsubscribe(_timerId);

        _timerId = 0;
    }
}
