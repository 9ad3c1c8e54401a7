namespace Backend;

/// <summary>
/// The time by which the game runs, the client as well as the backend. It follows the computer's clock but never goes back: when
/// that one is set back, this one keeps its pace and stays ahead, from one start of the program to the next. So nothing else
/// has to expect a clock that jumps: production runs on and is paid once, no wait grows, no event ends. Any thread may read it.
/// </summary>
public sealed class GameClock : TimeProvider
{
    /// <summary>The computer's clock is adjusted by less than this all the time.</summary>
    private static readonly TimeSpan LeastJump = TimeSpan.FromMinutes(1);

    private static readonly TimeSpan LongestAbsence = TimeSpan.FromDays(60);

    private readonly TimeProvider _computer;
    private readonly Lock _gate = new();
    private long _readAt;
    private bool _hasResumed;

    /// <summary>The game's time at the last reading, and the computer's date.</summary>
    private (DateTimeOffset Now, DateTimeOffset Date) _last;

    public GameClock(TimeProvider computer)
    {
        _computer = computer;
        _last = (computer.GetUtcNow(), computer.GetUtcNow());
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

    /// <summary>The game's time and the computer's date, with which the next run of the program is to resume.</summary>
    internal (DateTimeOffset Now, DateTimeOffset Date) Save()
    {
        lock (_gate)
        {
            Read();
            return _last;
        }
    }

    /// <summary>
    /// Goes on from where the last run of the program stopped. A backend that starts again in the same run changes nothing.
    /// </summary>
    internal void Resume((DateTimeOffset Now, DateTimeOffset Date)? saved)
    {
        lock (_gate)
        {
            if (!_hasResumed)
                _last = saved ?? _last;
            _hasResumed = true;
        }
    }

    private DateTimeOffset Read()
    {
        var date = _computer.GetUtcNow();
        var timestamp = _computer.GetTimestamp();
        var passed = _computer.GetElapsedTime(_readAt, timestamp);
        var (now, expected) = (_last.Now + passed, _last.Date + passed);
        var leap = date - expected;

        // Behind the game's time, a leap is either time away or part of putting the clock right, and that goes most of the way.
        if (date >= now)
            now = date;
        else if (leap > LeastJump && leap < LongestAbsence && leap < (now - expected) / 2)
            now += leap;

        (_last, _readAt) = ((now, date), timestamp);
        return now;
    }
}
