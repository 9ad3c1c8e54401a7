using Backend.GameServer.Replies;
using Backend.Http;
using Backend.Platform.Accounts;
using Backend.Platform.Social;

namespace Backend.GameServer.Users;

/// <summary>Logging in, and the player's language and name.</summary>
internal sealed class UserFeature : Feature
{
    public override void Map(GameRoutes routes)
    {
        routes.Get("user", LogIn);
        routes.Post("user/set_lang", SetLanguage);
        routes.Post("user/set_player_name", SetName);
        routes.Delete("user/delete_account", Erasure.DeleteAccount);
        routes.Delete("user/delete_kelvane_account", Erasure.DeletePersonalInformation);
    }

    public override void Describe(Turn turn, Replicas replicas)
    {
        var player = turn.Player;
        replicas.User.Set(new { lang = player.Language, timezone = "UTC" });
        replicas.Character.Set(new
        {
            player_name = player.Name,
            player_name_notify_once = player.Name.Length > 0,
            joined_at = (long)player.JoinedAt,
        });
    }

    public override void ErasePersonalData(Turn turn)
    {
        turn.Player.Name = "";
        Aliases.Remove(turn.Db, turn.Player.Id);
    }

    /// <summary>
    /// Nearly all the time of a process's first log-in goes into compiling, and a game logs in only once. This gets that
    /// done while the window is still opening.
    /// </summary>
    public static void RehearseLogIn(Realm realm) => realm.Database.Rehearse(db =>
    {
        var account = Account.CreateGuest(db, language: null);
        new Turn(realm, db, account).Save();
        var call = new GameCall(realm, db, account, new Form([]));
        LogIn(call);
        call.Finish();
    });

    private static void LogIn(GameCall call)
    {
        var player = call.Turn.Player;
        if (player.Session != call.Session)
            (player.Session, player.LastBatch) = (call.Session, 0);
        call.Turn.Outbox.SendsEverything = true;
        call.Realm.Copy.KeepFresh(call.Db);
        Turn.Raise(feature => feature.OnLogIn(call.Turn));
    }

    private static void SetLanguage(GameCall call)
    {
        var code = call.Form.Text("new_lang");
        if (code.Length != 2 || !code.All(char.IsAsciiLetter))
            throw Refusal.Malformed($"A language is a code of two letters, not {Refusal.Quote(code)}.");
        call.Turn.Player.Language = code.ToLowerInvariant();
    }

    private static void SetName(GameCall call)
    {
        call.Turn.Player.Name = PublicText.PlayerName(call.Form.Text("new_name"));
        Aliases.Set(call.Db, call.Account, call.Turn.Player.Name);
    }
}
