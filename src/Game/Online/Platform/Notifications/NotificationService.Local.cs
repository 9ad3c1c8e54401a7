namespace Game.Online.Platform.Notifications;

public sealed partial class NotificationService
{
    private const int MinHour = 10;
    private const int MaxHour = 22;

    /// <summary>Inert until the service is registered for local notifications.</summary>
    public ILocalNotificationRelay LocalRelay { get; private set; } = new DummyLocalNotificationRelay();

    /// <param name="platform">Not needed on a desktop, which has no push service to register with.</param>
    public void RegisterForNotifications(PlatformService? platform = null)
    {
        RegisterForLocalNotifications();
        ClearDeliveredLocalNotifications();
    }

    public void RegisterForLocalNotifications() => LocalRelay = new DesktopLocalNotificationRelay();

    /// <summary>Does nothing: a desktop has no push service.</summary>
    public void RegisterForPushNotifications()
    {
    }

    public void CreateNotificationChannel(string id, string name, string description) =>
        LocalRelay.CreateNotificationChannel(id, name, description);

    /// <param name="trackingId">No relay has a use for it.</param>
    /// <param name="restrictTime">Lets the player sleep: what falls due at night waits for the morning.</param>
    public void ScheduleLocalNotification(string channel, string key, int trackingId, string title, string message,
        TimeSpan timeFromNow, bool restrictTime, Dictionary<string, string>? customData = null) =>
        LocalRelay.ScheduleNotification(
            channel, key, title, message, CalculateNotificationFireDateTime(timeFromNow, restrictTime), customData);

    public void CancelLocalNotification(string key) => LocalRelay.CancelNotification(key);

    public void ClearDeliveredLocalNotifications() => LocalRelay.ClearDeliveredNotifications();

    /// <summary>The time at which a notification is due, in the device's local time.</summary>
    public static DateTime CalculateNotificationFireDateTime(TimeSpan timeFromNow, bool restrictTime)
    {
        var due = Time.Clock.GetLocalNow().DateTime + timeFromNow;
        if (!restrictTime || due.Hour is >= MinHour and <= MaxHour)
            return due;

        return due.Date.AddDays(due.Hour > MaxHour ? 1 : 0).AddHours(MinHour);
    }
}
