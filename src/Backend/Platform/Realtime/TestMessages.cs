using Backend.Http;
using Backend.Platform.Accounts;

namespace Backend.Platform.Realtime;

/// <summary>Lets a tester send a message through the realtime channel, to nobody but themselves.</summary>
internal static class TestMessages
{
    private const int MaxBytes = 4096;

    public static void Map(PlatformRoutes routes)
    {
        routes.Post("/basic/qa/publish", Publish);
        routes.Get("/basic/qa/subscriberDetails", call => new
        {
            subscribeKey = Channels.SubscribeKey,
            gameNotificationChannel = Channels.Game,
            playerChannel = Channels.Player(call.Account),
            playerForRealmChannel = Channels.PlayerInRealm(call.Account),
            customChannelPrefix = Channels.CustomPrefix,

            // Misspelt on the wire, where clients expect it so.
            authneticationKey = call.Secrets.Issue(SecretKind.Realtime, call.Account),
        });
    }

    /// <summary>The message is the topic, and its parameters are the payload.</summary>
    private static void Publish(PlatformCall call)
    {
        if (call.Request.Body.Length > MaxBytes)
            throw Refusal.Malformed($"A test message has at most {MaxBytes} bytes.");

        var (topic, parameters) = call.Request.Json<TestMessage>();
        call.Realm.Send(call.Db, topic, call.Account, parameters);
    }

    private sealed record TestMessage(string Message, string?[] Params);
}
