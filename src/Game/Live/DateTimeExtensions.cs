using Game.Serialization;

namespace Game.Live;

/// <summary>Deadlines that are given in UTC, such as the end of an event or an offer.</summary>
public static class DateTimeExtensions
{
    public static bool IsComplete(this DateTime time) => time <= Time.UtcNow;

    /// <summary>Never below zero.</summary>
    public static float SecondsFromNow(this DateTime time) => Math.Max(0, (float)(time - Time.UtcNow).TotalSeconds);

    public static Timestamp IntoTimestamp(this DateTime time) => Timestamp.FromDateTime(time);

    public static string FormatSecondsFromNow(this DateTime time) =>
        Timestamp.FormatSecondsFromNow((int)(time - Time.UtcNow).TotalSeconds);
}
