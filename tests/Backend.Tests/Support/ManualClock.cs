namespace Backend.Tests.Support;

/// <summary>
/// A clock that is set by hand, in the unit in which commands and replies tell the time. As on a real one, no two readings are the
/// same, so whatever takes two of them for one moment is found out.
/// </summary>
public sealed class ManualClock : TimeProvider
{
    private const long TicksPerReading = TimeSpan.TicksPerMicrosecond;

    private long _ticksPassed;

    /// <summary>Seconds since 1970. To set it is what a user does to the date; time does not pass by it.</summary>
    public double Now { get; set; } = 1_800_000_000;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => Interlocked.Add(ref _ticksPassed, TicksPerReading);

    public override DateTimeOffset GetUtcNow() => DateTimeOffset.UnixEpoch.AddSeconds(Now).AddTicks(GetTimestamp());

    public void Pass(TimeSpan time) => Interlocked.Add(ref _ticksPassed, time.Ticks);
}
