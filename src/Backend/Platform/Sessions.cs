using Backend.Http;
using Backend.Platform.Accounts;

namespace Backend.Platform;

/// <summary>Sessions, their heartbeat, and when a player was last seen.</summary>
internal static class Sessions
{
    public static void Map(PlatformRoutes routes)
    {
        routes.PostAnew("/basic/session", Start);
        routes.PostAnew("/basic/session/heartbeat", call =>
        {
            Beat(call);
            call.Realm.Copy.KeepFresh(call.Db);
        });
        routes.Get("/presence/bulk", Presence);
    }

    private static void Start(PlatformCall call)
    {
        if (Account.LanguageOf(call.Request.Json<SessionStart>().Locale) is { } language)
            call.Db.Execute($"UPDATE accounts SET language = {language} WHERE id = {call.Account}");
        Beat(call);
    }

    private static void Beat(PlatformCall call) =>
        call.Db.Execute($"UPDATE accounts SET heartbeat = {(long)call.Now} WHERE id = {call.Account}");

    private static object Presence(PlatformCall call) => new
    {
        statuses = call.Request.Query.All("gts").Select(text => Form.ParseId("gts", text)).SelectMany(gt => call.Db.Query(
            $"SELECT heartbeat FROM accounts WHERE id = {gt}", row => new { gt, heartbeat = row.GetInt64(0) })),
    };

    private sealed record SessionStart(string? Locale = null);
}
