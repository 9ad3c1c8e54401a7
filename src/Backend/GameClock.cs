namespace Backend;

/// <summary>
/// The time by which the game runs, the client as well as the backend. It goes on while the computer sleeps or is off, but does not
/// follow when the computer's date is set, so nothing else has to expect a clock that jumps: production runs on and is paid once,
/// no wait grows, no event ends. Any thread may read it.
/// </summary>
public sealed class GameClock : TimeProvider
{
    /// <summary>The computer's clock is adjusted by less than this all the time.</summary>
    private static readonly TimeSpan LeastJump = TimeSpan.FromMinutes(1);

    private static readonly TimeSpan LongestAbsence = TimeSpan.FromDays(60);

    private readonly TimeProvider _computer;
    private readonly Func<Uptime?> _readUptime;
    private readonly Lock _gate = new();
    private long _readAt;
    private bool _hasResumed;

    /// <summary>The game's time at the last reading, and the computer's date.</summary>
    private (DateTimeOffset Now, DateTimeOffset Date) _last;

    /// <summary>
    /// The computer's uptime less its timestamp, which grows only while it sleeps. Null while only the date can tell how much time
    /// has passed.
    /// </summary>
    private TimeSpan? _asleep;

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
            return new SavedTime(_last.Now, _last.Date, _asleep is null ? null : _readUptime());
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
        (_last, _asleep) = ((saved.Now, saved.Date), null);

        // A restarted container counts anew, though the boot is that of the computer around it.
        if (saved.Uptime is not { Boot: not "" } then || _readUptime() is not { } uptime
            || uptime.Boot != then.Boot || uptime.Length < then.Length)
            return;

        _last = (saved.Now + (uptime.Length - then.Length), _computer.GetUtcNow());
        _readAt = _computer.GetTimestamp();
        _asleep = TimeAsleep(_readAt);
    }

    private DateTimeOffset Read()
    {
        var (date, timestamp) = (_computer.GetUtcNow(), _computer.GetTimestamp());
        var passed = _computer.GetElapsedTime(_readAt, timestamp);
        var (now, leap) = (_last.Now + passed, date - _last.Date - passed);

        if (_asleep is { } before && leap.Duration() > LeastJump)
        {
            _asleep = TimeAsleep(timestamp);
            now += _asleep > before ? _asleep.Value - before : default;
        }

        if (_asleep is null)
            now = FollowDate(now, date, leap);
        else if (date > now && date - now < LeastJump)
            now = date;

        if (_asleep is null && date >= now)
            _asleep = TimeAsleep(timestamp);
        (_last, _readAt) = ((now, date), timestamp);
        return now;
    }

    /// <summary>Counts a leap of the date as time away, as far as it can be.</summary>
    private static DateTimeOffset FollowDate(DateTimeOffset now, DateTimeOffset date, TimeSpan leap)
    {
        // The date may have been ahead since before the program was last closed.
        if (date >= now)
            return leap > TimeSpan.Zero && now + leap < date ? now + leap : date;

        // While it is behind, a leap is either time away or part of putting it right, and that goes most of the way.
        var isAway = leap > LeastJump && leap < LongestAbsence && leap < now - date;
        return isAway ? now + leap : now;
    }

    private TimeSpan? TimeAsleep(long timestamp) => _readUptime()?.Length - _computer.GetElapsedTime(0, timestamp);
}

/// <summary>Where the game's clock stood, by the computer's date and uptime.</summary>
/// <param name="Uptime">Null if there is none to go by.</param>
internal sealed record SavedTime(DateTimeOffset Now, DateTimeOffset Date, Uptime? Uptime);
