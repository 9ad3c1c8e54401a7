namespace Engine.Hosting;

/// <summary>
/// A clock that follows another forwards, as after a computer's sleep, but never back: when that one is set back, this one
/// keeps its pace and stays ahead. So nothing that waits for a date has to wait for the same hour twice. Any thread may read it.
/// </summary>
public sealed class ForwardClock(TimeProvider followed) : TimeProvider
{
    private readonly Lock _gate = new();
    private readonly long _start = followed.GetTimestamp();
    private DateTimeOffset _dateAtStart;

    public override long TimestampFrequency => followed.TimestampFrequency;

    public override TimeZoneInfo LocalTimeZone => followed.LocalTimeZone;

    public override long GetTimestamp() => followed.GetTimestamp();

    public override DateTimeOffset GetUtcNow()
    {
        lock (_gate)
        {
            // In this order, a delay between the two readings cannot pass for a step forwards.
            var date = followed.GetUtcNow();
            var elapsed = followed.GetElapsedTime(_start);
            if (date - elapsed > _dateAtStart)
                _dateAtStart = date - elapsed;
            return _dateAtStart + elapsed;
        }
    }
}
