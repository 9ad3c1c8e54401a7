using System.Text.Json;

namespace Backend;

/// <summary>
/// The time by which the game runs, the client as well as the backend. It follows the computer's clock but never goes back: when
/// that one is set back, this one keeps its pace and stays ahead, from one start of the program to the next. So nothing else
/// has to expect a clock that jumps: production runs on and is paid once, no wait grows, no event ends. Any thread may read it.
/// </summary>
public sealed class GameClock : TimeProvider
{
    private const int LeapsKept = 16;

    /// <summary>The computer's clock is adjusted by less than this all the time.</summary>
    private static readonly TimeSpan LeastJump = TimeSpan.FromMinutes(1);

    private static readonly TimeSpan LeastLeap = TimeSpan.FromDays(1);

    private readonly TimeProvider _computer;
    private readonly Lock _gate = new();
    private long _readAt;
    private bool _hasResumed;

    /// <summary>The game's time at the last reading.</summary>
    private DateTimeOffset _now;

    /// <summary>The computer's date at the last reading.</summary>
    private DateTimeOffset _date;

    /// <summary>
    /// How far the game's time is ahead for good, because the computer's clock had run ahead and was put right.
    /// </summary>
    private TimeSpan _lead;

    /// <summary>The date that the computer's clock showed before it was put right.</summary>
    private DateTimeOffset _ranAheadTo;

    /// <summary>The dates that were passed over during long absences. A clock that comes back into one had run ahead.</summary>
    private List<Leap> _leaps = [];

    public GameClock(TimeProvider computer)
    {
        _computer = computer;
        _now = _date = computer.GetUtcNow();
        _readAt = computer.GetTimestamp();
    }

    public override long TimestampFrequency => _computer.TimestampFrequency;

    public override TimeZoneInfo LocalTimeZone => _computer.LocalTimeZone;

    public override long GetTimestamp() => _computer.GetTimestamp();

    public override DateTimeOffset GetUtcNow()
    {
        lock (_gate)
            return Read();
    }

    /// <summary>What the next run of the program needs to <see cref="Resume"/>.</summary>
    internal string Save()
    {
        lock (_gate)
            return JsonSerializer.Serialize(new Memory(Read(), _date, _lead, _ranAheadTo, _leaps));
    }

    /// <summary>
    /// Goes on from where the last run of the program stopped. A backend that starts again in the same run changes nothing.
    /// </summary>
    internal void Resume(string? saved)
    {
        lock (_gate)
        {
            if (saved is not null && !_hasResumed)
                (_now, _date, _lead, _ranAheadTo, _leaps) = JsonSerializer.Deserialize<Memory>(saved)!;
            _hasResumed = true;
        }
    }

    private DateTimeOffset Read()
    {
        var date = _computer.GetUtcNow();
        var timestamp = _computer.GetTimestamp();
        var passed = _computer.GetElapsedTime(_readAt, timestamp);
        _now += passed;
        NoticeJump(_date + passed, date);

        _now = date + _lead > _now ? date + _lead : _now;
        (_date, _readAt) = (date, timestamp);
        return _now;
    }

    private void NoticeJump(DateTimeOffset expected, DateTimeOffset date)
    {
        if (date < expected - LeastLeap && _leaps.Exists(leap => leap.From <= date && date < leap.To && leap.To <= expected))
        {
            // Put right rather than set back: nobody has ever played at this date. From here on, time away counts as ever.
            (_lead, _ranAheadTo) = (_now - date, expected);
        }

        if (date <= expected + LeastJump)
            return;

        // To the computer's clock, a sleep or time away looks just like being set forwards.
        var lastPlayed = _now - _lead;
        if (date - lastPlayed > LeastLeap)
            _leaps = [.. _leaps.TakeLast(LeapsKept - 1), new Leap(lastPlayed, date)];

        // It is where it once ran ahead to. What lies before that has been counted then.
        if (expected < _ranAheadTo && _ranAheadTo <= date)
            _lead -= _ranAheadTo - expected;
    }

    private sealed record Memory(
        DateTimeOffset Now, DateTimeOffset Date, TimeSpan Lead, DateTimeOffset RanAheadTo, List<Leap> Leaps);

    private sealed record Leap(DateTimeOffset From, DateTimeOffset To);
}
