using Backend.Platform.Accounts;
using Backend.Storage;

namespace Backend.Platform.Realtime;

/// <summary>The names of the realtime channels, and who may listen to which.</summary>
internal static class Channels
{
    public const string Game = "game";
    public const string SubscribeKey = "varrow";
    public const string CustomPrefix = "custom.";

    public static void Map(PlatformRoutes routes) => routes.Get("/basic/chat/subscriberDetails", call => new
    {
        subscribeKey = SubscribeKey,
        gameNotificationChannel = Game,
        playerChannel = Player(call.Account),
        playerForRealmChannel = PlayerInRealm(call.Account),
        customChannelPrefix = CustomPrefix,
        authenticationKey = call.Secrets.Issue(SecretKind.Realtime, call.Account),
    });

    /// <summary>Where this game's messages to one player go.</summary>
    public static string PlayerInRealm(long account) => $"{Game}.player.{account}";

    /// <summary>
    /// Whether the account may listen to a channel that is no chat room; the members of those are in the database.
    /// </summary>
    public static bool IsOpenTo(string channel, long account) =>
        channel == Game || channel == Player(account) || channel == PlayerInRealm(account);

    public static string Player(long account) => $"player.{account}";

    /// <summary>Sends a message without a payload to each of these players, once the transaction has been committed.</summary>
    public static void Notify(this Realm realm, Transaction db, string topic, IEnumerable<long> accounts)
    {
        foreach (var account in accounts)
            realm.Send(db, topic, account, new object());
    }

    /// <summary>Sends one player a message, once the transaction has been committed.</summary>
    public static void Send(this Realm realm, Transaction db, string topic, long account, object payload) =>
        db.Committed += () => realm.Realtime.Publish(PlayerInRealm(account), topic, payload);
}
