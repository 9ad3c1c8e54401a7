/*
 * Checks deadlines against a controlled clock, their loading from server data, and the texts made
 * from a number of seconds. The tests move time with Host.Step or Host.Clock.Shift, so the results
 * do not depend on real time. The formatting tests choose a language first where the case depends
 * on it.
 */
using Game.Framework;
using Game.Serialization;

namespace Game.Tests.Serialization;

public sealed class TimestampTests : TestGame
{
    [Fact]
    public void A_deadline_follows_the_wall_clock()
    {
        var deadline = Timestamp.FromOffset(30);
        Assert.Equal(Host.Clock.GetUtcNow().UtcDateTime.AddSeconds(30), deadline.ToUtcDateTime());
        Assert.Equal(0, deadline.CompareTo(Timestamp.FromDateTime(deadline.ToUtcDateTime())));

        Host.Step(29.5);
        Assert.True(deadline is { IsIncomplete: true, IsComplete: false, SecondsFromNow: 0.5f });
        // Half a second is left before this shift of 10.5, so the raw value becomes -10 while
        // SecondsFromNow stops at 0.
        Host.Clock.Shift(TimeSpan.FromSeconds(10.5));
        Assert.True(deadline is { IsIncomplete: false, IsComplete: true, SecondsFromNow: 0, RawSecondsFromNow: -10 });
    }

    [Fact]
    public void A_server_sends_seconds_from_now_and_null_for_no_deadline()
    {
        var deadline = default(Timestamp);
        void Bind(IStreamSerializer s) => s.SerializeTimestamp("ends", ref deadline);

        Samples.Load("{'ends':5}", Bind);
        // An absent key leaves the deadline of 5 seconds as it is; only an explicit null clears
        // it.
        Samples.Load("{}", Bind);
        Assert.Equal(5, deadline.SecondsFromNow);
        Assert.True(deadline > default(Timestamp));

        Samples.Load("{'ends':null}", Bind);
        Assert.True(deadline is { IsDefined: false, IsComplete: false, IsIncomplete: false });
    }

    /// <summary>
    /// The duration runs from 10 to 50. After 20 seconds, -1 uses its own start: 10 of 40 is 0.25.
    /// A length of 60 counts back from the end to -10, so 30 of 60 is 0.5. A length of 0 gives 0
    /// before the end and 1 at it.
    /// </summary>
    [Theory]
    [InlineData(5, -1, 0)]
    [InlineData(20, -1, 0.25f)]
    [InlineData(20, 60, 0.5f)]
    [InlineData(20, 0, 0)]
    [InlineData(50, 0, 1)]
    public void A_duration_tells_how_much_of_it_has_passed(float elapsed, float originalDuration, float expected)
    {
        var duration = new Timestamp.Duration(Timestamp.FromOffset(10), Timestamp.FromOffset(50));
        Host.Step(elapsed);
        Assert.Equal(expected, duration.CalcPercentComplete(originalDuration));
    }

    /// <summary>
    /// 90,061 seconds are one day, one hour, one minute and one second; the last second is dropped.
    /// </summary>
    [Theory]
    [InlineData("en", 59, "00:00:59")]
    [InlineData("en", 86_399, "23:59:59")]
    [InlineData("en", 86_400, "1d 00:00")]
    [InlineData("de", 90_061, "1 T. 01:01")]
    public void A_countdown_drops_its_seconds_from_a_day_on(string language, int seconds, string expected)
    {
        LanguageManager.SetLanguage(language);
        Assert.Equal(expected, Timestamp.FormatSecondsFromNow(seconds));
    }

    /// <summary>
    /// 172,920 seconds are two days and two minutes, and the empty hours between them are skipped.
    /// Zero and negative spans give an empty text.
    /// </summary>
    [Theory]
    [InlineData("en", 3601, "1 hour 1 second")]
    [InlineData("en", 172_920, "2 days 2 minutes")]
    [InlineData("de", 90_000, "1 Tag 1 Stunde")]
    [InlineData("en", 0, "")]
    [InlineData("en", -5, "")]
    public void A_span_is_spelled_out_in_the_players_language(string language, int seconds, string expected)
    {
        LanguageManager.SetLanguage(language);
        Assert.Equal(expected, Timestamp.FormatHumanLong(seconds));
    }

    [Fact]
    public void The_short_form_leaves_out_empty_units_too() => Assert.Equal("1d 5s", Timestamp.FormatHumanShort(86_405));
}
