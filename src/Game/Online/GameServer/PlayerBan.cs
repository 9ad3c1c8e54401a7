using System.Diagnostics.CodeAnalysis;
using Game.Framework.Utility;
using Game.Serialization;

namespace Game.Online.GameServer;

/// <summary>Puts the game server's refusal of a banned player into words.</summary>
public static class PlayerBan
{
    private const int Forbidden = 403;

    /// <summary>False, with empty texts, for any other reply.</summary>
    public static bool ExtractError(Response response, out string title, out string body)
    {
        (title, body) = ("", "");
        if (response.rawRequest.Status != Forbidden
            || Json.Deserialize(response.rawRequest.Text) is not ArrayDict reply
            || !reply.ContainsKey("ban"))
            return false;

        (title, body) = (LanguageManager.Get("ErrorBanned"), BuildBodyText(reply));
        return true;
    }

    public static bool ExtractGoalError(Response response, [NotNullWhen(true)] out GoalError? error)
    {
        error = ExtractError(response, out var title, out var body) ? new GoalError(title, body) : null;
        return error is not null;
    }

    /// <summary>A line each for the message, the reason if there is one, and the end.</summary>
    public static string BuildBodyText(ArrayDict ban)
    {
        using var pooled = StringBuilderPool.StaticPool.Spawn();
        var text = pooled.Builder.Append(Words("message") ?? LanguageManager.Get("ErrorBannedText"));
        if (Words("reason") is { } reason)
            text.Append('\n').Append(LanguageManager.Get("ErrorBannedReason", reason));

        // Under a second is no time at all in the short form, and would leave the sentence unfinished.
        var end = ban["expires"] is (double or long) and IConvertible seconds
            ? LanguageManager.Get("ErrorBannedBanEndsIn", Timestamp.FormatHumanShort(Math.Max(1, (int)seconds.ToDouble(null))))
            : LanguageManager.Get("ErrorBannedBanNoEnd");
        return text.Append('\n').Append(end).ToString();

        // The dialog shows rich text, and a reason may quote what the player wrote.
        string? Words(string key) => Node.ToText(ban[key]) is { } words ? Text.Escape(words) : null;
    }
}
