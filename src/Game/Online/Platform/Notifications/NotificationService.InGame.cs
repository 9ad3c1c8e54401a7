/*
 * Keeps timed callbacks by key, in the order they were scheduled, and lets OnFrame fire those that
 * are due, checking at most once a second.
 */
namespace Game.Online.Platform.Notifications;

public sealed partial class NotificationService
{
    private readonly OrderedDictionary<string, InGameNotification> _inGameNotifications = [];
    private DateTime _timeOfLastUpdate = DateTime.MinValue;

    public delegate void InGameNotificationCB(string notificationKey, string message);

    /// <summary>Calls back up to a second late. It takes the place of a pending one with the same key.</summary>
    public void ScheduleInGameNotification(string key, string message, TimeSpan timeFromNow, InGameNotificationCB? callback)
    {
        // Add throws on a key that is present, so the old entry has to go first.
        CancelInGameNotification(key);
        _inGameNotifications.Add(key, new InGameNotification(key, message, callback, Time.UtcNow + timeFromNow));
    }

    public void CancelInGameNotification(string key) => _inGameNotifications.Remove(key);

    public void RemoveAllInGameNotifications() => _inGameNotifications.Clear();

    protected override void OnFrame()
    {
        if ((Time.UtcNow - _timeOfLastUpdate).TotalSeconds < 1)
            return;

        _timeOfLastUpdate = Time.UtcNow;
        if (_inGameNotifications.Count == 0)
            return;

        // Loops over a copy of the keys, since a callback may schedule or cancel entries.
        foreach (var key in _inGameNotifications.Keys.ToArray())
        {
            // An earlier callback in this pass may have cancelled the key or put it off.
            if (!_inGameNotifications.TryGetValue(key, out var pending) || pending.Endpoint > _timeOfLastUpdate)
                continue;

            // Removed before the call, so that a callback can schedule its own key again.
            _inGameNotifications.Remove(key);
            Guard.Raise(pending.Notify, this);
        }
    }

    private sealed record InGameNotification(string Key, string Message, InGameNotificationCB? Callback, DateTime Endpoint)
    {
        public void Notify() => Callback?.Invoke(Key, Message);
    }
}
