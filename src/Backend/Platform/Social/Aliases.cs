using Backend.Storage;

namespace Backend.Platform.Social;

/// <summary>The name under which other players see a player. It is the stat "alias" of the scope "game.public".</summary>
internal static class Aliases
{
    public static void Map(PlatformRoutes routes) => routes.Put("/tag/my", call =>
        Set(call.Db, call.Account, PublicText.PlayerName(call.Request.Query.Text("alias"))));

    public static string? Of(Transaction db, long account) =>
        db.Value<string>($"SELECT value FROM stats WHERE account = {account} AND scope = 'game.public' AND key = 'alias'");

    public static void Set(Transaction db, long account, string alias) =>
        db.Execute($"REPLACE INTO stats VALUES ({account}, 'game.public', 'alias', {alias})");

    public static void Remove(Transaction db, long account) =>
        db.Execute($"DELETE FROM stats WHERE account = {account} AND scope = 'game.public' AND key = 'alias'");
}
