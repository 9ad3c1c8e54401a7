namespace Game.Online.Platform.QA;

/// <summary>The player's realtime channels, as the platform tells them to a tester.</summary>
public sealed class SubscriberDetails
{
    public string? subscribeKey;
    public string? gameNotificationChannel;
    public string? gameGlobalNotificationChannel;
    public string? playerChannel;
    public string? playerForRealmChannel;
    public string? customChannelPrefix;

    /// <summary>Spelt as on the wire.</summary>
    public string? authneticationKey;
}

public sealed record PublishRequest(string message, IReadOnlyList<string> @params);

/// <summary>Sends test messages through the platform.</summary>
public sealed class QAService(PlatformRequester requester)
{
    public Promise<SubscriberDetails> GetSubscriberDetails() =>
        requester.Request<SubscriberDetails>(Method.GET, "/basic/qa/subscriberDetails");

    /// <summary>
    /// Publishes a message. It comes back on the player's own channel, with the message as its topic and the parameters as
    /// payload.
    /// </summary>
    public Promise<EmptyResponse> Publish(string message, IReadOnlyList<string> parameters) =>
        requester.Request<EmptyResponse>(Method.POST, "/basic/qa/publish", new PublishRequest(message, parameters));
}
