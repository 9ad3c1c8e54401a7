using System.Globalization;
using Game.Serialization;

namespace Game.Ui;

public delegate string TimeDisplayFormatter(int seconds);

public static class TimeFormatters
{
    private const int SecondsPerHour = 3600, SecondsPerDay = 24 * SecondsPerHour;

    /// <summary>"01:01:01", and from a day on "1d 01:01".</summary>
    public static TimeDisplayFormatter Default { get; } = Timestamp.FormatSecondsFromNow;

    /// <summary>The units that are not zero, in the player's language.</summary>
    public static TimeDisplayFormatter HumanShort { get; } = Timestamp.FormatHumanShort;

    /// <summary>Like <see cref="HumanShort"/>, but from a day on only in whole hours.</summary>
    public static TimeDisplayFormatter Countdown { get; } =
        seconds => HumanShort(seconds >= SecondsPerDay ? seconds - seconds % SecondsPerHour : seconds);

    /// <summary>The time stands in the place of "{0}".</summary>
    public static TimeDisplayFormatter WithFormat(string formatString, TimeDisplayFormatter formatter) =>
        seconds => string.Format(CultureInfo.CurrentCulture, formatString, formatter(seconds));
}
