using System.Globalization;
using Engine.Platform;

namespace Game.Online.Platform;

/// <summary>
/// Tells the time of a backend that has a clock of its own, because it runs in another process or on another computer. The
/// backend judges when a client may have done something, so the client goes by the same time, whatever its computer's date says.
/// </summary>
/// <remarks>
/// Every reply tells the backend's time, and between two replies this clock counts the seconds itself. After some minutes without
/// one it stands still: the backend may have stood still too, and would refuse what is dated far ahead. If it has not, the next
/// reply brings the rest, as time away. The clock never goes back. When it is ahead, it runs at half its pace until it is not.
/// </remarks>
/// <param name="computer">The clock of this computer, which serves until the first reply.</param>
public sealed class ServerClock(TimeProvider computer) : TimeProvider
{
    /// <summary>Less than the five minutes that the backend allows a client to be ahead.</summary>
    private static readonly TimeSpan LongestSilence = TimeSpan.FromMinutes(4);

    /// <summary>The heartbeat alone brings a reply more often.</summary>
    private static readonly TimeSpan UsualSilence = TimeSpan.FromSeconds(40);

    private readonly Lock _gate = new();

    /// <summary>The backend's time at the last reply, and what this computer's timestamp and date were.</summary>
    private (DateTimeOffset Time, long Timestamp, DateTimeOffset Date)? _heard;

    /// <summary>The last reading of this clock.</summary>
    private (DateTimeOffset Time, long Timestamp) _last;

    /// <summary>
    /// Whether the backend should be asked for the time, because it has long been silent or this computer has slept, which only
    /// the computer's date tells.
    /// </summary>
    public bool IsOutdated
    {
        get
        {
            lock (_gate)
                return computer.GetUtcNow() - _heard?.Date > UsualSilence;
        }
    }

    /// <summary>Whether this clock waits for the backend, which has been silent for some minutes.</summary>
    public bool StandsStill
    {
        get
        {
            lock (_gate)
                return _heard is { } heard && GetElapsedTime(heard.Timestamp, GetTimestamp()) > LongestSilence;
        }
    }

    public override long TimestampFrequency => computer.TimestampFrequency;

    public override TimeZoneInfo LocalTimeZone => computer.LocalTimeZone;

    public override long GetTimestamp() => computer.GetTimestamp();

    public override DateTimeOffset GetUtcNow()
    {
        lock (_gate)
        {
            if (_heard is not { } heard)
                return computer.GetUtcNow();

            var timestamp = GetTimestamp();
            var atHalfPace = _last.Time + GetElapsedTime(_last.Timestamp, timestamp) / 2;
            var time = Later(heard.Time + GetElapsedTime(heard.Timestamp, timestamp), atHalfPace);
            _last = (Earlier(time, heard.Time + LongestSilence), timestamp);
            return _last.Time;
        }
    }

    /// <summary>Takes the time from a reply that has just arrived. One without it changes nothing.</summary>
    /// <param name="reply">A reply of the backend.</param>
    /// <param name="sentAt">The timestamp at which the request was sent.</param>
    internal void Hear(WebRequest reply, long sentAt)
    {
        const double Year3000 = 32_503_680_000;
        if (double.TryParse(reply.ReplyHeader("X-Server-Time"), CultureInfo.InvariantCulture, out var seconds)
            && seconds is > 0 and < Year3000)
            Hear(DateTimeOffset.UnixEpoch.AddSeconds(seconds), sentAt);
    }

    private void Hear(DateTimeOffset told, long sentAt)
    {
        lock (_gate)
        {
            // The backend looked at its clock while the request was under way, so by now its time is between these two. A slow
            // reply thus corrects only what is certainly wrong.
            var timestamp = GetTimestamp();
            var (earliest, latest) = (told, told + GetElapsedTime(sentAt, timestamp));
            var time = _heard is { } heard ? heard.Time + GetElapsedTime(heard.Timestamp, timestamp) : earliest;
            time = Later(earliest, Earlier(time, latest));

            // No silence lets the clock get that far ahead: this is the first reply, or that of another backend.
            if (_heard is null || _last.Time > time + LongestSilence)
                _last = (time, timestamp);
            _heard = (time, timestamp, computer.GetUtcNow());
        }
    }

    private static DateTimeOffset Earlier(DateTimeOffset one, DateTimeOffset other) => one < other ? one : other;

    private static DateTimeOffset Later(DateTimeOffset one, DateTimeOffset other) => one > other ? one : other;
}
