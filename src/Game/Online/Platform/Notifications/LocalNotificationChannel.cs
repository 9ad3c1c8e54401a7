namespace Game.Online.Platform.Notifications;

/// <summary>One kind of reminder, such as "a goal can be claimed". It schedules and cancels its notifications by key.</summary>
public sealed class LocalNotificationChannel
{
    private readonly HashSet<string> _keys = [];
    private bool _created;

    public LocalNotificationChannel(string id, string nameKey, string descriptionKey)
    {
        (this.id, name, description) = (id, LanguageManager.Get(nameKey), LanguageManager.Get(descriptionKey));
        TryCreateChannel();
    }

    public string id { get; }

    public string name { get; }

    public string description { get; }

    private static NotificationService Device => ServiceManager.Resolve<PlatformService>().Notification;

    /// <summary>Tells the device of the channel, once.</summary>
    public bool TryCreateChannel()
    {
        if (!_created)
        {
            _created = true;
            Device.CreateNotificationChannel(id, name, description);
        }
        return _created;
    }

    public void Set(string key, string title, string message, float secondsFromNow)
    {
        // What takes for ever, such as a goal with no production behind it, has no moment to be reminded of.
        if (!(secondsFromNow < int.MaxValue))
        {
            Clear(key);
            return;
        }

        var delay = TimeSpan.FromSeconds(Math.Max(0, secondsFromNow));
        Device.ScheduleLocalNotification(id, key, trackingId: 0, title, message, delay, restrictTime: false);
        _keys.Add(key);
    }

    /// <summary>Safe to call during a teardown.</summary>
    public void Clear(string key)
    {
        if (!ServiceManager.Exists<PlatformService>())
            return;

        Device.CancelLocalNotification(key);
        _keys.Remove(key);
    }

    public void ClearAll()
    {
        foreach (var key in _keys.ToArray())
            Clear(key);
    }
}
