using Backend.GameServer.Replies;
using Backend.GameServer.Town;
using Backend.Http;
using Backend.Platform;
using Backend.Platform.Accounts;
using Backend.Platform.Realtime;

namespace Backend.GameServer.Sharing;

/// <summary>
/// Links a player to the noticeboard. The game opens a page whose address holds a code that is good once, and the page's button
/// posts that code. Opening the page changes nothing.
/// </summary>
internal static class Signing
{
    private const string Path = "/town/sign";

    private static readonly SecretKind Code = new("board_code", TimeSpan.FromMinutes(5), Length: 26, Kept: 1);

    public static void Map(PlatformRoutes routes)
    {
        routes.Page(HttpMethods.Get, Path, Ask);
        routes.Page(HttpMethods.Post, Path, Sign);
    }

    /// <summary>The path of the page for this player. It replaces any earlier one.</summary>
    public static string Invite(GameCall call) =>
        $"{Path}?code={new Secrets(call.Db, call.Realm.Now).Issue(Code, call.Account)}";

    /// <summary>Takes the player's signature back, and voids a page that is still open.</summary>
    public static void Unlink(Turn turn)
    {
        turn.Player.State<SharingState>().IsLinked = false;
        new Secrets(turn.Db, turn.Realm.Now).Revoke(Code, turn.Player.Id);
    }

    private static WebPage Ask(PlatformCall call)
    {
        var town = new TownPage(call);
        var code = call.Request.Query.Optional("code");
        if (call.Secrets.Find(Code, code) is null)
            return Refuse(town);

        return town.Render("sign", Html.Of($"""
            <p>{town["sign", "text"]}</p>
            <form method="post" action="{Path}?lang={town.Language}">
              <input type="hidden" name="code" value="{code}">
              <button autofocus>{town["sign", "button"]}</button>
            </form>
            """));
    }

    private static WebPage Sign(PlatformCall call)
    {
        var town = new TownPage(call);
        if (call.Secrets.Find(Code, call.Request.Form.Optional("code")) is not { Account: var account })
            return Refuse(town);

        call.Secrets.Revoke(Code, account);
        Turn.Take(call.Realm, call.Db, account, turn => turn.Player.State<SharingState>().IsLinked = true);
        object[] records = [Records.Update("character", new { id = account, partial = true, twitter_connected = true })];
        call.Realm.Send(call.Db, "OAUTH.TWITTER", account, records);
        return town.Note("signed");
    }

    private static WebPage Refuse(TownPage town) => town.Note("expired") with { Status = StatusCodes.Status410Gone };
}
