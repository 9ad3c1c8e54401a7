using Backend.GameServer.Rules;
using Backend.Http;
using Backend.Platform.Accounts;

namespace Backend.GameServer.Requests;

/// <summary>Logging in, and the player's language and name.</summary>
internal static class UserRequests
{
    private const int MaxNameLength = 18;

    public static void Map(GameRoutes routes)
    {
        routes.Get("user", LogIn);
        routes.Post("user/set_lang", SetLanguage);
        routes.Post("user/set_player_name", SetName);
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
        var turn = call.Turn;
        turn.Known = null;
        foreach (var operation in turn.Player.Operations)
        {
            // After the clock was set back, production would stand still until it had caught up.
            foreach (var generator in operation.Generators.Where(generator => generator.LastCollectedAt > turn.Now))
                generator.LastCollectedAt = turn.Now;
            turn.LimitAdTimes(operation);
            turn.MeasureGoals(operation);
        }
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
        var name = call.Form.Text("new_name").Trim();
        if (name.Length is 0 or > MaxNameLength || !name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter == ' '))
            throw Refusal.Malformed($"A name has 1 to {MaxNameLength} letters, digits and spaces.");
        call.Turn.Player.Name = name;
    }
}
