using Backend.GameServer.Rules;
using Backend.Http;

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
