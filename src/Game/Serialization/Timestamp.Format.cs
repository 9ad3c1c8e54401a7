/*
 * Turns a number of seconds into text for the player, as clock digits or as named units. The two
 * forms with units split the seconds through TimeSpan and send days, hours, minutes and seconds in
 * that order to AppendUnit, which drops the empty ones. The Append methods write to the caller's
 * builder, and Format lends them a pooled one where a string is wanted.
 */
using System.Globalization;
using System.Text;

namespace Game.Serialization;

public readonly partial struct Timestamp
{
    /// <inheritdoc cref="FormatSecondsFromNow(int)"/>
    public string FormatSecondsFromNow() => FormatSecondsFromNow((int)SecondsFromNow);

    /// <summary>"01:02:05", or "1d 01:02" from a day on, with the day in the player's language.</summary>
    public static string FormatSecondsFromNow(int seconds)
    {
        var span = TimeSpan.FromSeconds(seconds);
        // These are the parts of the span, not totals: 86399 seconds show as 23:59:59, while 90125
        // are 1 day, 1 hour and 2 minutes, with the last 5 seconds dropped.
        return span.Days > 0
            ? LanguageManager.Get("TimeDaysAndClock", span.Days, span.Hours, span.Minutes)
            : string.Create(CultureInfo.InvariantCulture, $"{span.Hours:00}:{span.Minutes:00}:{span.Seconds:00}");
    }

    /// <summary>"1 hour 5 seconds", in the player's language. Units that are zero are left out.</summary>
    public static string FormatHumanLong(int seconds) => Format(seconds, AppendFormatHumanLongToStringBuilder);

    /// <summary>"1h 5s", in the player's language. Units that are zero are left out.</summary>
    public static string FormatHumanShort(int seconds) => Format(seconds, AppendFormatHumanShortToStringBuilder);

    public static void AppendFormatHumanLongToStringBuilder(int seconds, StringBuilder builder)
    {
        var span = TimeSpan.FromSeconds(seconds);
        // Only a count of exactly 1 takes the singular key. Zero picks the plural one, but
        // AppendUnit returns before looking it up.
        AppendUnit(builder, span.Days, span.Days == 1 ? "TimeDay" : "TimeDays", spaced: false);
        AppendUnit(builder, span.Hours, span.Hours == 1 ? "TimeHour" : "TimeHours");
        AppendUnit(builder, span.Minutes, span.Minutes == 1 ? "TimeMinute" : "TimeMinutes");
        AppendUnit(builder, span.Seconds, span.Seconds == 1 ? "TimeSecond" : "TimeSeconds");
    }

    public static void AppendFormatHumanShortToStringBuilder(int seconds, StringBuilder builder)
    {
        var span = TimeSpan.FromSeconds(seconds);
        // The short forms use one key for each unit, whatever the count.
        AppendUnit(builder, span.Days, "TimeDaysShort", spaced: false);
        AppendUnit(builder, span.Hours, "TimeHoursShort");
        AppendUnit(builder, span.Minutes, "TimeMinutesShort");
        AppendUnit(builder, span.Seconds, "TimeSecondsShort");
    }

    private static string Format(int seconds, Action<int, StringBuilder> append)
    {
        using var pooled = StringBuilderPool.StaticPool.Spawn();
        append(seconds, pooled.Builder);
        // The text must be copied out before the using statement gives the builder back.
        return pooled.Builder.ToString();
    }

    private static void AppendUnit(StringBuilder builder, int count, string key, bool spaced = true)
    {
        // A negative span has no positive part, so zero and negative seconds both add no text.
        if (count <= 0)
            return;
        // Keeps the first unit shown from starting with a space: 65 seconds give the minute, one
        // space, then the seconds.
        if (spaced && builder.Length > 0)
            builder.Append(' ');
        builder.Append(LanguageManager.Get(key, count));
    }
}
