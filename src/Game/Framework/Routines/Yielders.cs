namespace Game.Framework;

/// <summary>Shared waits, so that a routine which pauses over and over allocates nothing.</summary>
public static class Yielders
{
    private static readonly Dictionary<float, Wait> TimeIntervals = new(capacity: 20);

    public static Wait EndOfFrame => Wait.EndOfFrame;

    public static Wait FixedUpdate => Wait.FixedStep;

    /// <summary>
    /// Kept for good, so for fixed durations only: a computed one is better served by <see cref="Wait.Seconds"/>.
    /// </summary>
    public static Wait Seconds(float seconds)
    {
        if (!TimeIntervals.TryGetValue(seconds, out var wait))
            TimeIntervals[seconds] = wait = Wait.Seconds(seconds);
        return wait;
    }
}
