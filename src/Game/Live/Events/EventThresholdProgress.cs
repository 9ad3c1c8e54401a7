using Game.Idle;
using Game.Online.Platform.Events;

namespace Game.Live;

/// <summary>Follows the score of an event's operation through the event's thresholds. The tier never goes back.</summary>
public sealed class EventThresholdProgress
{
    /// <summary>The private statistic that holds how many thresholds the player has reached.</summary>
    public const string CompletedStat = "event_thresholds_completed";

    private readonly Idle.Content _content;
    private double _previousThreshold;

    /// <param name="score">The score to start from; without one, the operation's present score.</param>
    public EventThresholdProgress(EventView view, Idle.Content content, double? score = null)
    {
        Event = view;
        _content = content;
        MoveTo(FindNextTier(view, score ?? CurrentAmount));
    }

    public EventView Event { get; }

    /// <summary>All that the operation has earned, by the client's count.</summary>
    public double CurrentAmount => _content.cumulativeAmount;

    public double NextThreshold { get; private set; }

    /// <summary>The index of the first threshold that is not reached, and so the number of those that are.</summary>
    public int NextTier { get; private set; }

    /// <summary><see cref="NextTier"/> before the last update; -1 before the first.</summary>
    public int LastTier { get; private set; } = -1;

    public int TierCount => Event.scoreRewards.Count;

    public bool AtEnd => NextTier >= TierCount;

    public static int FindNextTier(EventView view, double score) => FindNextTier(view, 0, score);

    public static int FindNextTier(EventView view, int startTier, double score)
    {
        var tier = startTier;
        while (tier < view.scoreRewards.Count && score >= view.scoreRewards[tier].min)
            tier++;
        return tier;
    }

    /// <summary>How far a score has come between two thresholds; 0 if they are equal.</summary>
    public static float Fraction(double score, double from, double to) => to > from ? (float)((score - from) / (to - from)) : 0;

    /// <returns>Whether a threshold has been reached since the last update.</returns>
    public bool Update()
    {
        LastTier = NextTier;
        MoveTo(FindNextTier(Event, LastTier, CurrentAmount));
        return LastTier < NextTier;
    }

    public float GetProgress() => AtEnd ? 0 : Fraction(CurrentAmount, _previousThreshold, NextThreshold);

    public override string ToString() => FormattableString.Invariant(
        $"<Tier: {NextTier} Score: {Util.ToIdleCurrencyString(CurrentAmount)}/{Util.ToIdleCurrencyString(NextThreshold)} ")
        + FormattableString.Invariant($"Progress: {GetProgress()} AtEnd: {AtEnd}>");

    private void MoveTo(int tier)
    {
        NextTier = tier;
        if (AtEnd)
            return;

        NextThreshold = Event.scoreRewards[tier].min;
        _previousThreshold = tier == 0 ? 0 : Event.scoreRewards[tier - 1].min;
    }
}
