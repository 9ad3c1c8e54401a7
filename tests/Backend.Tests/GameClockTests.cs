namespace Backend.Tests;

public sealed class GameClockTests
{
    private const int Day = 24, Year = 365 * Day;

    /// <summary>Sets the computer's clock by these hours, one after another, and plays for an hour after each.</summary>
    [Theory]
    [InlineData(new[] { 0 }, 1)]
    [InlineData(new[] { 8 }, 9)]
    [InlineData(new[] { -5 }, 1)]
    [InlineData(new[] { -5, 5 }, 2)]
    [InlineData(new[] { -5, 3, 2 }, 3)]
    [InlineData(new[] { -5, 8 }, 5)]
    [InlineData(new[] { 8, -8, 8 }, 11)]
    [InlineData(new[] { 3 * Day, -2, 2 }, 3 * Day + 3)]
    [InlineData(new[] { -10 * Year, 10 * Year }, 2)]
    [InlineData(new[] { -10 * Year, 9 * Year, Year }, 3)]
    [InlineData(new[] { Year, -Year, 20 * Day }, Year + 20 * Day + 3)]
    [InlineData(new[] { Year, -Year, Year }, Year + 3)]
    [InlineData(new[] { -Year, 8, 8, Year - 16 }, 16 + 4)]
    public void No_hour_is_waited_for_or_counted_twice(int[] hoursSet, int hoursCounted)
    {
        Assert.Equal(hoursCounted, HoursCounted(hoursSet, isDuringPlay: true), tolerance: 0.001);
        Assert.Equal(hoursCounted, HoursCounted(hoursSet, isDuringPlay: false), tolerance: 0.001);
    }

    /// <summary>As above, but the computer tells how long it has been on, so that the date is not needed.</summary>
    [Theory]
    [InlineData(-5)]
    [InlineData(Year)]
    [InlineData(Year, -Year)]
    [InlineData(Year, -10 * Year, 5, 9 * Year)]
    public void Setting_the_date_changes_nothing_while_the_computer_stays_on(params int[] hoursSet)
    {
        Assert.Equal(hoursSet.Length, HoursCounted(hoursSet, isDuringPlay: true, boot: "1"), tolerance: 0.001);
        Assert.Equal(hoursSet.Length, HoursCounted(hoursSet, isDuringPlay: false, boot: "1"), tolerance: 0.001);
    }

    /// <summary>A night away, in which the computer sleeps or is switched off, with its date as it should be or set before.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(0, true)]
    [InlineData(Year, false)]
    [InlineData(Year, true)]
    [InlineData(-Year, false)]
    [InlineData(-Year, true)]
    public void A_night_away_counts_whole(int hoursSet, bool isSwitchedOff)
    {
        var computer = new ManualClock();
        var (boot, asleep) = ("1", TimeSpan.Zero);
        var clock = NewClock();
        var start = clock.GetUtcNow();
        computer.Now += hoursSet * 3600.0;
        var saved = clock.Save();

        computer.Now += 8 * 3600;
        if (isSwitchedOff)
        {
            boot = "2";
            clock = NewClock();
            clock.Resume(saved);
        }
        else
        {
            asleep = TimeSpan.FromHours(8);
        }

        Assert.Equal(8, (clock.GetUtcNow() - start).TotalHours, tolerance: 0.001);

        GameClock NewClock() => new(computer, () => new Uptime(boot, computer.GetElapsedTime(0) + asleep));
    }

    [Fact]
    public void An_uptime_that_counts_anew_in_the_same_boot_is_not_believed()
    {
        var computer = new ManualClock();
        var uptime = new Uptime("1", TimeSpan.FromHours(20));
        var clock = new GameClock(computer, () => uptime);
        var start = clock.GetUtcNow();
        var saved = clock.Save();

        computer.Now += 8 * 3600;
        uptime = uptime with { Length = TimeSpan.FromMinutes(1) };
        clock = new GameClock(computer, () => uptime);
        clock.Resume(saved);

        Assert.Equal(8, (clock.GetUtcNow() - start).TotalHours, tolerance: 0.001);
    }

    /// <summary>
    /// A computer without a working battery is off for 8 hours. Its date goes on from where it stood, until the network sets it.
    /// </summary>
    [Theory]
    [InlineData(1, 0, false, true)]
    [InlineData(4, 0, false, true)]
    [InlineData(4, 0, true, true)]
    [InlineData(4, 3, false, true)]
    [InlineData(4, 3, true, true)]
    [InlineData(30, 0, false, false)] // By then it is more likely that somebody has set it.
    [InlineData(30, 3, true, false)]
    public void A_night_counts_though_the_date_is_put_right_after_the_start(
        int minutesUntilSet, int hoursOnWithoutTheGame, bool isClosedBefore, bool counts)
    {
        var computer = new ManualClock();
        var (boot, switchedOnAt) = ("1", TimeSpan.FromHours(-1));
        var clock = NewClock(saved: null);
        var (start, startedAt, saved) = (clock.GetUtcNow(), computer.GetElapsedTime(0), clock.Save());

        computer.Pass(TimeSpan.FromHours(hoursOnWithoutTheGame));
        (boot, switchedOnAt) = ("2", computer.GetElapsedTime(0));
        clock = NewClock(saved);
        computer.Pass(TimeSpan.FromMinutes(minutesUntilSet));
        saved = clock.Save();
        computer.Now += 8 * 3600;
        if (isClosedBefore)
        {
            computer.Pass(TimeSpan.FromHours(1));
            clock = NewClock(saved);
        }

        var hoursOn = (computer.GetElapsedTime(0) - startedAt).TotalHours;
        Assert.Equal(hoursOn + (counts ? 8 : 0), (clock.GetUtcNow() - start).TotalHours, tolerance: 0.001);

        GameClock NewClock(SavedTime? saved)
        {
            var started = new GameClock(computer, () => new Uptime(boot, computer.GetElapsedTime(0) - switchedOnAt));
            started.Resume(saved);
            return started;
        }
    }

    [Fact]
    public void A_nap_is_counted_once_though_it_looks_like_an_adjustment_of_the_date()
    {
        var computer = new ManualClock();
        var asleep = TimeSpan.Zero;
        var clock = new GameClock(computer, () => new Uptime("1", computer.GetElapsedTime(0) + asleep));
        var start = clock.GetUtcNow();
        for (var nap = 0; nap < 20; nap++)
            Sleep(seconds: 50);
        Sleep(seconds: 3600);

        Assert.Equal(3600 + 20 * 50, (clock.GetUtcNow() - start).TotalSeconds, tolerance: 1);

        void Sleep(int seconds)
        {
            computer.Now += seconds;
            asleep += TimeSpan.FromSeconds(seconds);
            clock.GetUtcNow();
        }
    }

    private static double HoursCounted(int[] hoursSet, bool isDuringPlay, string? boot = null)
    {
        var computer = new ManualClock();
        var clock = NewClock();
        var start = clock.GetUtcNow();
        foreach (var hours in hoursSet)
        {
            var (before, saved) = (clock.GetUtcNow(), clock.Save());
            computer.Now += hours * 3600.0;
            if (!isDuringPlay)
            {
                clock = NewClock();
                clock.Resume(saved);
            }

            computer.Pass(TimeSpan.FromHours(1));
            Assert.True(clock.GetUtcNow() >= before.AddHours(1));
        }

        return (clock.GetUtcNow() - start).TotalHours;

        GameClock NewClock() => new(computer, () => boot is null ? null : new Uptime(boot, computer.GetElapsedTime(0)));
    }
}
