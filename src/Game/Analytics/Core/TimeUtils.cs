/*
 * Converts between UTC and Unix time, counted from midnight on 1 January 1970, so the local time
 * zone changes no result.
 */
namespace Game.Analytics.Core;

/// <summary>Unix time, by the host's clock.</summary>
public static class TimeUtils
{
    public static long GetUnixTimeStampInSeconds() => Time.Clock.GetUtcNow().ToUnixTimeSeconds();

    public static long GetUnixTimeStampInMilliseconds() => Time.Clock.GetUtcNow().ToUnixTimeMilliseconds();

    public static DateTime UnixTimeStampToDateTime(double seconds) => DateTime.UnixEpoch.AddSeconds(seconds);
}
