namespace Backend.Platform.Accounts;

/// <summary>Tells a client its special rights. There is one, that of an administrator, and it is never stored.</summary>
internal static class Entitlements
{
    private const string Admin = "game_admin_permission";

    public static void Map(PlatformRoutes routes) => routes.Get("/entitlement/v2/my", call =>
    {
        var (symbol, state) = (call.Request.Query.Text("symbol"), call.Request.Query.Text("state"));
        var isHeld = symbol == Admin && state is "granted" or "claimed" && call.Realm.Options.IsAdmin(call.Account);
        var entitlement = new { uuid = $"{Admin}.{call.Account}", gamerTag = call.Account, symbol, state };
        return new { entitlements = isHeld ? [entitlement] : Array.Empty<object>() };
    });
}
