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

    private static double HoursCounted(int[] hoursSet, bool isDuringPlay)
    {
        var computer = new ManualClock();
        var clock = new GameClock(computer);
        var start = clock.GetUtcNow();
        foreach (var hours in hoursSet)
        {
            var (before, saved) = (clock.GetUtcNow(), clock.Save());
            computer.Now += hours * 3600.0;
            if (!isDuringPlay)
            {
                clock = new GameClock(computer);
                clock.Resume(saved);
            }

            computer.Pass(TimeSpan.FromHours(1));
            Assert.True(clock.GetUtcNow() >= before.AddHours(1));
        }

        return (clock.GetUtcNow() - start).TotalHours;
    }
}
