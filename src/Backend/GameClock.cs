namespace Backend;

/// <summary>
/// The time by which the game runs, the client as well as the backend. It goes on while the computer sleeps or is off, but does not
/// follow when the computer's date is set, so nothing else has to expect a clock that jumps: production runs on and is paid once,
/// no wait grows, no event ends. Any thread may read it.
/// </summary>
/// <remarks>
/// Three things tell how long it has been since the last reading. While the computer is awake, its timestamp does. If the date
/// has leapt, the computer may have slept; its uptime tells for how long. Only after the computer was off, or where it does not
/// tell its uptime, is the date believed, which anybody can set.
/// </remarks>
public sealed class GameClock : TimeProvider
{
    /// <summary>The computer's clock is adjusted by less than this all the time.</summary>
    private static readonly TimeSpan LeastLeap = TimeSpan.FromMinutes(1);

    private static readonly TimeSpan LongestAbsence = TimeSpan.FromDays(60);

    /// <summary>
    /// How long after it was switched on a computer may show a wrong date. One without a working battery goes on from the date at
    /// which it was switched off, until it reaches the network; and a router that is switched on with it takes some minutes.
    /// </summary>
    private static readonly TimeSpan LongestWaitForDate = TimeSpan.FromMinutes(5);

    private readonly TimeProvider _computer;
    private readonly Func<Uptime?> _readUptime;
    private readonly Lock _gate = new();
    private long _readAt;
    private bool _hasResumed;

    /// <summary>The game's time at the last reading, and the computer's date.</summary>
    private (DateTimeOffset Now, DateTimeOffset Date) _last;

    /// <summary>
    /// When the computer was switched on, by the game's time, so that the uptime tells how late it is. Null while the clock goes
    /// by the date.
    /// </summary>
    private DateTimeOffset? _switchedOnAt;

    /// <summary>Until this timestamp, the clock goes by the date in any case, to notice when that is put right.</summary>
    private long _followsDateUntil = long.MinValue;

    public GameClock(TimeProvider computer) : this(computer, computer == System ? Uptime.Read : () => null) { }

    internal GameClock(TimeProvider computer, Func<Uptime?> readUptime)
    {
        _computer = computer;
        _readUptime = readUptime;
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

    /// <summary>What the next run of the program needs to resume.</summary>
    internal SavedTime Save()
    {
        lock (_gate)
        {
            Read();
            return new SavedTime(_last.Now, _last.Date, _switchedOnAt is null ? null : _readUptime());
        }
    }

    /// <summary>
    /// Goes on from where the last run of the program stopped. A backend that starts again in the same run changes nothing.
    /// </summary>
    internal void Resume(SavedTime? saved)
    {
        lock (_gate)
        {
            if (!_hasResumed && saved is not null)
                GoOnFrom(saved);
            _hasResumed = true;
        }
    }

    private void GoOnFrom(SavedTime saved)
    {
        (_last, _switchedOnAt) = ((saved.Now, saved.Date), null);
        if (_readUptime() is not { } uptime)
            return;

        // A restarted container counts anew, though the boot is that of the computer around it.
        var timestamp = _computer.GetTimestamp();
        if (saved.Uptime is { Boot: not "" } then && uptime.Boot == then.Boot && uptime.Length >= then.Length)
        {
            _switchedOnAt = saved.Now - then.Length;
            (_last, _readAt) = ((_switchedOnAt.Value + uptime.Length, _computer.GetUtcNow()), timestamp);
        }
        else
        {
            var wait = LongestWaitForDate - uptime.Length;
            _followsDateUntil = timestamp + (long)(wait.TotalSeconds * TimestampFrequency);
        }
    }

    private DateTimeOffset Read()
    {
        var (date, timestamp) = (_computer.GetUtcNow(), _computer.GetTimestamp());
        var passed = _computer.GetElapsedTime(_readAt, timestamp);
        var leap = date - _last.Date - passed;
        var now = _switchedOnAt is null
            ? FollowDate(_last.Now + passed, date, leap)
            : FollowUptime(_last.Now + passed, date, leap);

        if (_switchedOnAt is null && date >= now && timestamp >= _followsDateUntil)
            _switchedOnAt = now - _readUptime()?.Length;
        (_last, _readAt) = ((now, date), timestamp);
        return now;
    }

    /// <summary>Counts the time asleep. That the date has leapt only says that there may have been some.</summary>
    private DateTimeOffset FollowUptime(DateTimeOffset now, DateTimeOffset date, TimeSpan leap)
    {
        // The date is right about a nap and about its own adjustments, and costs less to ask.
        if (leap.Duration() < LeastLeap)
            return date > now && date - now < LeastLeap ? date : now;

        var byUptime = _switchedOnAt + _readUptime()?.Length;
        if (byUptime is null)
            _switchedOnAt = null;
        return byUptime > now ? byUptime.Value : now;
    }

    /// <summary>Counts a leap of the date as time away, as far as it can be.</summary>
    private static DateTimeOffset FollowDate(DateTimeOffset now, DateTimeOffset date, TimeSpan leap)
    {
        // The date may have been ahead since before the program was last closed.
        if (date >= now)
            return leap > TimeSpan.Zero && now + leap < date ? now + leap : date;

        // While it is behind, a leap is either time away or part of putting it right, and that goes most of the way.
        var isAway = leap > LeastLeap && leap < LongestAbsence && leap < now - date;
        return isAway ? now + leap : now;
    }
}

/// <summary>Where the game's clock stood, by the computer's date and uptime.</summary>
/// <param name="Uptime">Null if there is none to go by.</param>
internal sealed record SavedTime(DateTimeOffset Now, DateTimeOffset Date, Uptime? Uptime);
