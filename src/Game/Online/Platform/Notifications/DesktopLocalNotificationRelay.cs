namespace Game.Online.Platform.Notifications;

/// <summary>
/// Shows notifications in the desktop's notification area, which knows neither channels nor attached data. What falls due
/// while the window is not minimised is dropped: the player is there.
/// </summary>
public sealed class DesktopLocalNotificationRelay : ILocalNotificationRelay
{
    public void CreateNotificationChannel(string id, string name, string description) { }

    public void ScheduleNotification(
        string channel, string key, string title, string message, DateTime when, Dictionary<string, string>? data) =>
        Runtime.Notifications.Schedule(GetId(key), title, message, when - Time.Clock.GetLocalNow().DateTime, onlyIfAway: true);

    public void CancelNotification(string key) => Runtime.Notifications.Cancel(GetId(key));

    /// <summary>What has been shown belongs to the desktop, and what is pending has to outlive a restart of the game.</summary>
    public void ClearDeliveredNotifications() { }

    /// <summary>FNV-1a, which unlike a string's own hash code is the same in every run.</summary>
    private static int GetId(string key) => (int)key.Aggregate(2166136261, (hash, letter) => (hash ^ letter) * 16777619);
}
