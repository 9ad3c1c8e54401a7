using System.Text;

namespace Game.Collection;

// Writing a production time into a label of limited length.
public sealed partial class GeneratorUpgradeUI
{
    private const int MostDecimals = 5;

    /// <summary>
    /// Formats a production time in at most so many characters: "2m 5s", below a minute "1.7s", and below a second "0.25s".
    /// Cut to whole seconds, many a level of a generator would seem to change nothing.
    /// </summary>
    public static string FormatSpeed(double seconds, int displayLength)
    {
        if (displayLength <= 0)
            return "";
        if (seconds > 1)
        {
            // Rounded before anything else, so that 59.97 seconds are a minute and not "60s".
            seconds = Math.Round(seconds, 1);
            var inSeconds = LanguageManager.Get("TimeSecondsShort", seconds);
            if (seconds < 60 && inSeconds.Length <= displayLength)
                return inSeconds;

            var builder = new StringBuilder();
            GetBuilderSecondsHumanShort((int)seconds, builder, displayLength);
            return builder.ToString();
        }

        if (displayLength <= 3)
        {
            Log.Error("FormatHumanShort should not be used when we have less than 5 characters available");
            return "< 1";
        }

        // Beside its decimals, "0.25s" has three characters. More than two decimals are used only if they are needed.
        var room = displayLength - 3;
        var decimals = Math.Min(room, 2);
        while (decimals < room && seconds < Math.Pow(10, -decimals))
            decimals++;
        return decimals > MostDecimals ? $"< {0.00001:0.#####}s" : seconds.ToString($"0.{new string('#', decimals)}s");
    }

    /// <summary>Appends days, hours, minutes and seconds, until one of them does not fit.</summary>
    public static void GetBuilderSecondsHumanShort(int seconds, StringBuilder builder, int displayLength)
    {
        var time = TimeSpan.FromSeconds(seconds);
        (string Key, int Count, int Extra)[] parts =
        [
            ("TimeDaysShort", time.Days, 0),
            ("TimeHoursShort", time.Hours, 2),
            ("TimeMinutesShort", time.Minutes, 2),
            ("TimeSecondsShort", time.Seconds, 2),
        ];
        foreach (var (key, count, extra) in parts.Where(part => part.Count > 0))
        {
            if ($"{count}".Length + extra > displayLength - builder.Length)
                return;

            builder.Append(builder.Length > 0 ? " " : "").Append(LanguageManager.Get(key, count));
        }
    }
}
