using System.Globalization;

namespace Game.Online.Platform;

/// <summary>Points in time as the platform writes them: as text, or as seconds from now.</summary>
internal static class PlatformTime
{
    private const double Century = 100 * 365.25 * 24 * 3600;

    public static string Format(DateTime time) => time.ToString("yyyy-MM-ddTHH:mm:ssZ", CultureInfo.InvariantCulture);

    /// <summary>A text that names no zone is taken as UTC. Null if it is not a time.</summary>
    public static DateTime? Parse(string text) =>
        DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var time)
            ? time.UtcDateTime
            : null;

    /// <summary>A span that would leave the calendar, as "never" may be written, is cut to a century.</summary>
    public static DateTime After(double seconds) => Time.UtcNow.AddSeconds(Math.Clamp(seconds, -Century, Century));
}
