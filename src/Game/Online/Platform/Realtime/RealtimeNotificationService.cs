namespace Game.Online.Platform.Realtime;

/// <summary>Asks the platform which realtime channels are the player's, and for the key to them.</summary>
public sealed class RealtimeNotificationService(PlatformRequester requester)
{
    public Promise<SubscriberDetailsResponse> GetSubscriberDetails() =>
        requester.Request<SubscriberDetailsResponse>(Method.GET, "/basic/chat/subscriberDetails");
}

public sealed class SubscriberDetailsResponse
{
    public string? subscribeKey;
    public string? gameNotificationChannel;
    public string? gameGlobalNotificationChannel;
    public string? playerChannel;
    public string? playerForRealmChannel;
    public string? customChannelPrefix;
    public string? authenticationKey;
}
