using Game.Online.GameServer;
using Game.Serialization;

namespace Game.Collection;

/// <summary>
/// An operation's standing trade: one thing asked and a choice of things in return, or the pause before the next.
/// </summary>
[RootObjectStore.Register("trade_status")]
public sealed class TradeStatus : RootObject
{
    // Longer than any cooldown: it hides a dismissed trade until the server has named the real time.
    private const float UntilTheServerAnswers = 60 * 24 * 60 * 60;

    public State state;
    public int cooldown;
    public TradeResource? ask;
    public TradeResource[] receives = [];

    private Timestamp _nextTime;

    public enum State { Empty, Populated }

    public event Action? OnStateChange;

    /// <summary>When the cooldown ends.</summary>
    public Timestamp NextTime => _nextTime;

    public bool IsCoolingDown => state == State.Empty && _nextTime.IsIncomplete;

    /// <summary>There is a trade, or one can be asked for.</summary>
    public bool IsAvailable => !IsCoolingDown;

    public void NotifyStateChange() => Guard.Raise(OnStateChange);

    /// <summary>Takes the trade off at once, and puts it back if the server refuses.</summary>
    public void Dismiss(CallbackDelegate? onError)
    {
        _nextTime = Timestamp.FromOffset(UntilTheServerAnswers);
        ChangeTo(State.Empty);
        TradeController.Dismiss(id)
            .OnError(response =>
            {
                ChangeTo(State.Populated);
                onError?.Invoke(response);
            })
            .Send();
    }

    public override string ToString() =>
        $"Id: {id}\nState: {state}\nNext: {_nextTime.FormatSecondsFromNow()}\nAsk: {ask}\nReceives: "
        + string.Join<TradeResource>('\n', receives);

    protected override void SerializeFields(IStreamSerializer s)
    {
        s.SerializeEnum("state", ref state);
        s.SerializeTimestamp("next_in", ref _nextTime);
        s.Serialize("cooldown", ref cooldown);
        s.Serialize("ask", ref ask);
        s.SerializeArray("receives", ref receives);
        NotifyStateChange();
    }

    private void ChangeTo(State next)
    {
        state = next;
        NotifyStateChange();
    }
}
