/*
 * Tests a clock that never runs backwards, whatever happens to the computer's clock.
 */
using Engine.Hosting;

namespace Engine.Tests.Hosting;

public sealed class ForwardClockTests
{
    /// <summary>After each time that the computer's clock is set, an hour passes.</summary>
    [Theory]
    [InlineData(new[] { 0 }, 1)]
    [InlineData(new[] { 8 }, 9)]
    [InlineData(new[] { -5 }, 1)]
    [InlineData(new[] { -5, 5 }, 2)]
    [InlineData(new[] { -5, 8 }, 5)]
    [InlineData(new[] { 8, -8, 8 }, 11)]
    public void No_hour_is_waited_for_or_counted_twice(int[] hoursSet, int hoursCounted)
    {
        var computer = new ManualClock(DateTimeOffset.UnixEpoch);
        var clock = new ForwardClock(computer);
        var start = clock.GetUtcNow();

        foreach (var hours in hoursSet)
        {
            var before = clock.GetUtcNow();
            // The clock is not read between the shift and the hour. After -5 the computer seems to
            // be four hours back, yet one hour must count. A following 8 brings the computer to 5
            // hours, which is ahead and is taken over.
            computer.Shift(TimeSpan.FromHours(hours));
            computer.Advance(TimeSpan.FromHours(1));
            Assert.True(clock.GetUtcNow() >= before.AddHours(1));
        }

        Assert.Equal(start.AddHours(hoursCounted), clock.GetUtcNow());
    }
}
