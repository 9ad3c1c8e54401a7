using Game.Serialization;

namespace Game.Idle;

/// <summary>Measures a catch-up: make it before the timers run, and ask it afterwards.</summary>
/// <param name="content">The operation that catches up.</param>
/// <param name="lastCollect">When the player left; without it, when a generator last collected.</param>
public readonly struct EarnedWhileAwayDetector(Content content, Timestamp? lastCollect)
{
    private readonly Content _content = content;
    private readonly double _initialCurrency = content.amount;
    private readonly Timestamp _mostRecentCollect = lastCollect ?? FindMostRecentCollect(content);

    public static Timestamp FindMostRecentCollect(Content content) => content.LastCollectedAt;

    public EarningsWhileAway Calculate() => new(
        _content.amount - _initialCurrency,
        _mostRecentCollect.IsDefined ? Math.Max(0, -_mostRecentCollect.RawSecondsFromNow) : 0);
}
