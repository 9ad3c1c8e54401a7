namespace Engine.Hosting;

/// <summary>A clock that moves only when it is told to. Other threads may read it: a backend in the same process does.</summary>
/// <param name="start">The date that it begins with; by default, a summer evening.</param>
public sealed class ManualClock(DateTimeOffset? start = null) : TimeProvider
{
    private static readonly DateTimeOffset SummerEvening = new(2026, 6, 1, 20, 0, 0, TimeSpan.Zero);

    private long _elapsed;
    private long _asleep;
    private long _origin = (start ?? SummerEvening).UtcTicks;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    /// <summary>How long the computer has slept.</summary>
    public TimeSpan Asleep => new(Volatile.Read(ref _asleep));

    public override long GetTimestamp() => Volatile.Read(ref _elapsed);

    public override DateTimeOffset GetUtcNow() => new(Volatile.Read(ref _origin) + GetTimestamp(), TimeSpan.Zero);

    public void Advance(TimeSpan time) => Interlocked.Add(ref _elapsed, time.Ticks);

    /// <summary>Has the computer sleep: the date moves on, and nothing else.</summary>
    public void Sleep(TimeSpan time)
    {
        Interlocked.Add(ref _asleep, time.Ticks);
        Shift(time);
    }

    /// <summary>Sets the date forwards or back, as a user might, without any time having passed.</summary>
    public void Shift(TimeSpan by) => Interlocked.Add(ref _origin, by.Ticks);
}
