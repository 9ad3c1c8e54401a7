namespace Game.Idle;

/// <summary>How long the player was away, and how much idle currency was made meanwhile.</summary>
public readonly record struct EarningsWhileAway(double totalEarnings, float secondsAway)
{
    public bool HasEarnings => totalEarnings > 0;

    public EarningsWhileAway Add(EarningsWhileAway other) =>
        new(totalEarnings + other.totalEarnings, secondsAway + other.secondsAway);
}
