using Backend.Platform.Accounts;

namespace Backend.Platform.Realtime;

/// <summary>The names of the realtime channels, and who may listen to which.</summary>
internal static class Channels
{
    public const string Game = "game";

    public static void Map(PlatformRoutes routes) => routes.Get("/basic/chat/subscriberDetails", call => new
    {
        subscribeKey = "varrow",
        gameNotificationChannel = Game,
        playerChannel = Player(call.Account),
        playerForRealmChannel = PlayerInRealm(call.Account),
        customChannelPrefix = "custom.",
        authenticationKey = call.Secrets.Issue(SecretKind.Realtime, call.Account),
    });

    /// <summary>Where this game's messages to one player go.</summary>
    public static string PlayerInRealm(long account) => $"{Game}.player.{account}";

    public static bool IsOpenTo(string channel, long account) =>
        channel == Game || channel == Player(account) || channel == PlayerInRealm(account);

    private static string Player(long account) => $"player.{account}";
}
