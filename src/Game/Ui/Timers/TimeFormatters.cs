using System.Globalization;
using Game.Serialization;

namespace Game.Ui;

public delegate string TimeDisplayFormatter(int seconds);

public static class TimeFormatters
{
    private const int SecondsPerMinute = 60, SecondsPerHour = 60 * SecondsPerMinute, SecondsPerDay = 24 * SecondsPerHour;

    /// <summary>"01:01:01", and from a day on "1d 01:01".</summary>
    public static TimeDisplayFormatter Default { get; } = Timestamp.FormatSecondsFromNow;

    /// <summary>The units that are not zero, in the player's language.</summary>
    public static TimeDisplayFormatter HumanShort { get; } = Timestamp.FormatHumanShort;

    /// <summary>Like <see cref="HumanShort"/>, but from a day on only in whole hours, and never empty.</summary>
    public static TimeDisplayFormatter Countdown { get; } =
        seconds => HumanShort(seconds >= SecondsPerDay ? seconds - seconds % SecondsPerHour : Math.Max(1, seconds));

    /// <summary>Like <see cref="Countdown"/>, but only the days, or within the last day only the hours, and so on.</summary>
    public static TimeDisplayFormatter LargestUnit { get; } = seconds =>
    {
        var unit = Array.Find([SecondsPerDay, SecondsPerHour, SecondsPerMinute], length => length <= seconds);
        return Countdown(unit == 0 ? seconds : seconds - seconds % unit);
    };

    /// <summary>The time stands in the place of "{0}".</summary>
    public static TimeDisplayFormatter WithFormat(string formatString, TimeDisplayFormatter formatter) =>
        seconds => string.Format(CultureInfo.CurrentCulture, formatString, formatter(seconds));
}
