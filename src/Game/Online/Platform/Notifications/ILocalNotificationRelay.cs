namespace Game.Online.Platform.Notifications;

/// <summary>The device's own notifications.</summary>
public interface ILocalNotificationRelay
{
    void CreateNotificationChannel(string id, string name, string description);

    /// <param name="when">In the device's local time.</param>
    void ScheduleNotification(
        string channel, string key, string title, string message, DateTime when, Dictionary<string, string>? data);

    void CancelNotification(string key);

    void ClearDeliveredNotifications();
}
