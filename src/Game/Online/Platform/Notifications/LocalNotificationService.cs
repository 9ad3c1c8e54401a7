/*
 * Builds its channels on construction and finds them by id. Each channel's constructor reads its
 * texts from LanguageManager and announces itself through PlatformService, so both must be usable
 * before this is made. Callers reach a channel through the static Channel, which asks
 * ServiceManager for the registered instance.
 */
namespace Game.Online.Platform.Notifications;

/// <summary>The game's channels of reminders. Make it once the platform is ready.</summary>
public sealed class LocalNotificationService
{
    /// <summary>
    /// The second and third arguments are language keys, looked up once here; the channels keep the
    /// resulting texts.
    /// </summary>
    private readonly LocalNotificationChannel[] _channels =
    [
        new("mission_channel", "MissionNotificationChannelName", "MissionNotificationChannelDescription"),
        new("boost_ads_channel", "BoostAdNotificationChannelName", "BoostAdNotificationChannelDescription"),
        new("store_channel", "StoreNotificationChannelName", "StoreNotificationChannelDescription"),
        new("goals_channel", "GoalsNotificationChannelName", "GoalsNotificationChannelDescription"),
        new("events_channel", "EventNotificationChannelName", "EventNotificationChannelDescription"),
        new("incomplete_npe_channel", "IncompleteNPENotificationChannelName", "IncompleteNPENotificationChannelDescription"),
        new("forced_idle_channel", "ForcedIdleNotificationChannelName", "ForcedIdleNotificationChannelDescription"),
    ];

    /// <summary>Null for an unknown id, and while the service is not registered.</summary>
    public static LocalNotificationChannel? Channel(string id) =>
        ServiceManager.Find<LocalNotificationService>()?.GetChannel(id);

    public LocalNotificationChannel? GetChannel(string id) => Array.Find(_channels, channel => channel.id == id);
}
