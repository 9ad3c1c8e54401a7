/*
 * Tests that a click which begins too soon after the last release is ignored, both its press and
 * its release.
 */
using Engine.Hosting;

namespace Engine.Tests.Hosting;

public sealed class ButtonChatterTests
{
    [Theory]
    [InlineData(-2, false)]
    [InlineData(0, false)]
    [InlineData(17, false)]
    [InlineData(30, true)]
    public void A_click_that_follows_sooner_than_a_finger_could_is_ignored(int millisecondsAfterwards, bool counts)
    {
        var chatter = new ButtonChatter();
        var ignored = new List<bool>();
        // The second click is released at 1001 ms. With -2 the third is pressed at 999, before the
        // second press even began.
        foreach (var milliseconds in new[] { 5, 1000, 1000 + 1 + millisecondsAfterwards, 3000 })
        {
            var time = (ulong)milliseconds * 1_000_000;
            ignored.AddRange([chatter.IsRepeat(isDown: true, time), chatter.IsRepeat(isDown: false, time + 1_000_000)]);
        }

        Assert.Equal([false, false, false, false, !counts, !counts, false, false], ignored);
    }
}
