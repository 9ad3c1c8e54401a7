using Backend;
using Engine.Hosting;

namespace Play.Tests.Chaos;

/// <summary>
/// The computer's clock, which is set back or ahead by minutes or by years, and mostly put right some time later. It also judges
/// what the game's own clock makes of that, by the seconds that have really passed.
/// </summary>
internal sealed class WrongClock(ManualClock computer, bool tellsUptime, Random dice)
{
    private const double Minute = 60, Year = 365 * 24 * 3600.0;

    /// <summary>Within one run, the client counts down in single precision.</summary>
    private static readonly TimeSpan MostDuringPlay = TimeSpan.FromDays(30);

    private static readonly TimeSpan Rounding = TimeSpan.FromMilliseconds(1);

    private readonly DateTimeOffset _start = computer.GetUtcNow();
    private TimeSpan _error;
    private TimeSpan _setAhead;
    private DateTimeOffset _last = computer.GetUtcNow();

    public static GameClock NewGameClock(ManualClock computer, bool tellsUptime) => new(
        computer, () => tellsUptime ? new Uptime("the only boot", computer.GetElapsedTime(0) + computer.Asleep) : null);

    public void Set(bool isDuringPlay)
    {
        var change = -_error;
        if (_error == default || dice.Next(3) == 0)
            change = TimeSpan.FromSeconds((dice.Next(2) == 0 ? -1 : 1) * Minute * Math.Pow(Year / Minute, dice.NextDouble()));

        if (isDuringPlay && change > MostDuringPlay)
            change = MostDuringPlay;
        _error += change;
        if (change > default(TimeSpan))
            _setAhead += change;
        computer.Shift(change);
    }

    /// <param name="now">The game's time.</param>
    public void Audit(DateTimeOffset now)
    {
        var passed = computer.GetElapsedTime(0) + computer.Asleep;
        Assert.InRange(now, _last - Rounding, DateTimeOffset.MaxValue);
        _last = now;
        if (tellsUptime)
        {
            Assert.InRange(now - _start, passed - Rounding, passed + TimeSpan.FromSeconds(Minute));
            return;
        }

        // While the clock is behind, nobody can tell how long an absence was. That is made up for when it is right again.
        Assert.InRange(now, computer.GetUtcNow(), DateTimeOffset.MaxValue);
        Assert.InRange(now - _start, TimeSpan.Zero, passed + _setAhead + Rounding);
    }
}
