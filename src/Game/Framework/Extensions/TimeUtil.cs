namespace Game.Framework;

/// <summary>Clock faces and times counted from 1970.</summary>
public static class TimeUtil
{
    public static readonly DateTime epoch = DateTime.UnixEpoch;

    /// <summary>"mm:ss" up to a full hour ("60:00"), "hh:mm:ss" beyond.</summary>
    public static string SecsToString(int seconds) => seconds <= 3600
        ? $"{seconds / 60:00}:{seconds % 60:00}"
        : $"{seconds / 3600:00}:{seconds / 60 % 60:00}:{seconds % 60:00}";

    /// <summary>The time of a heartbeat, which counts seconds.</summary>
    public static DateTime TimeSinceHeartbeat(long heartbeat) => epoch + TimeSpan.FromSeconds(heartbeat);

    public static DateTime TimeSinceEpoch(long milliseconds) => epoch + TimeSpan.FromMilliseconds(milliseconds);
}
