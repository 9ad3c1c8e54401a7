/*
 * Serves as the first LocalRelay of NotificationService, so that channels can be created and
 * reminders scheduled or cancelled before registration without a null check.
 */
namespace Game.Online.Platform.Notifications;

/// <summary>Accepts every notification and shows none.</summary>
public sealed class DummyLocalNotificationRelay : ILocalNotificationRelay
{
    public void CreateNotificationChannel(string id, string name, string description) { }

    public void ScheduleNotification(
        string channel, string key, string title, string message, DateTime when, Dictionary<string, string>? data)
    { }

    public void CancelNotification(string key) { }

    public void ClearDeliveredNotifications() { }
}
