namespace Game.Analytics.Tallykeep;

/// <summary>A notification has reached the player.</summary>
public sealed class PushNotificationEvent(PushNotificationEvent.NotificationType type, string? name, string? source)
    : TallykeepEvent("pushNotification")
{
    public const int NAME_SIZE = 128, SOURCE_SIZE = 64;

    public enum NotificationType { Remote, Local }

    protected override void AddEventData(EventTable data)
    {
        base.AddEventData(data);
        data["type"] = Enum.GetName(type)?.ToLowerInvariant() ?? "";
        data["name"] = FormatString(name, NAME_SIZE);
        data["source"] = FormatString(source, SOURCE_SIZE);
    }
}

/// <summary>The player has posted or sent something to others.</summary>
public sealed class SocialPushEvent(SocialPushEvent.SocialPushType type, string? source, string? subSource)
    : TallykeepEvent("socialPush")
{
    public const int SOURCE_SIZE = 64, SUBSOURCE_SIZE = 64;

    public enum SocialPushType { FacebookFeed, FacebookOpenGraph, FaceBookViral, Twitter, Email }

    protected override void AddEventData(EventTable data)
    {
        base.AddEventData(data);
        data["type"] = type switch
        {
            SocialPushType.FacebookFeed => "feed",
            SocialPushType.FacebookOpenGraph => "opengraph",
            SocialPushType.FaceBookViral => "fb-viral",
            SocialPushType.Twitter => "twitter",
            SocialPushType.Email => "email",
            _ => "",
        };
        data["source"] = FormatString(source, SOURCE_SIZE);
        data["subsource"] = FormatString(subSource, SUBSOURCE_SIZE);
    }
}
