using Game.Idle;
using Game.Online.Platform.Events;
using Game.Online.Platform.Notifications;
using Tickwork;

namespace Game.Live;

/// <summary>
/// Keeps one desktop notification in step with the running event: the one that says its prizes can be claimed.
/// </summary>
public sealed class EventLocalNotifications
{
    private bool _eventsUnlocked;
    private bool _initialized;
    private EventView? _event;
    private ContentArchetype.EventOverride? _override;
    private State _state;

    private enum NotificationType { Uninit, None, Start, Claim }

    public void Subscribe()
    {
        OnStageBegan(null);
        TickworkService.Current.Events.SubscribeEventListener<StageBeganEvent>(OnStageBegan);
    }

    /// <summary>An event whose resources have not arrived yet is ignored.</summary>
    public void SetEvent(EventView? view, ContentArchetype.EventOverride? eventOverride)
    {
        if (view is not null && eventOverride is null)
            return;

        _initialized = true;
        _event = view;
        _override = eventOverride;
        Update();
    }

    private void OnStageBegan(StageBeganEvent? _)
    {
        _eventsUnlocked = Account.Character.GetFirst() is { CanEnterEvent: true };
        if (_initialized)
            Update();
    }

    private void Update()
    {
        var wanted = WantedState();
        if (wanted.Matches(_state))
            return;

        var isEnding = _state.IsDue;
        _state = wanted;
        _state.Publish(isEnding);
    }

    private State WantedState()
    {
        if (_event is null || !_eventsUnlocked)
            return new State(NotificationType.None);
        if (_event.IsAnnounce() && _override is { sendStartNotification: true })
            return new State(NotificationType.Start, _event.endTime, _override.name);
        return _event.IsMain() && _event.HasEarnedAnyThreshold()
            ? new State(NotificationType.Claim, _event.endTime)
            : new State(NotificationType.None);
    }

    private readonly record struct State(NotificationType type, DateTime time = default, string? name = null)
    {
        private const string StartKey = "event_started";
        private const string ClaimKey = "event_claimable";

        /// <summary>The end is computed anew from every feed, and so moves a little each time.</summary>
        private const double ToleranceSeconds = 2;

        /// <summary>True once the notification is being shown, or has been.</summary>
        public bool IsDue => type == NotificationType.Claim && (time - Time.UtcNow).TotalSeconds <= ToleranceSeconds;

        public bool Matches(State other) =>
            type == other.type && name == other.name && Math.Abs((time - other.time).TotalSeconds) <= ToleranceSeconds;

        /// <param name="isEnding">True if the event is over, as the last notification tells, which must then stay.</param>
        public void Publish(bool isEnding)
        {
            if (LocalNotificationService.Channel("events_channel") is not { } channel)
                return;

            channel.Clear(StartKey);
            if (!isEnding)
                channel.Clear(ClaimKey);
            if (type != NotificationType.Claim)
                return;

            var title = LanguageManager.Get("EventNotificationClaimTitle");
            channel.Set(ClaimKey, title, LanguageManager.Get("EventNotificationClaimBody"), time.SecondsFromNow());
        }
    }
}
