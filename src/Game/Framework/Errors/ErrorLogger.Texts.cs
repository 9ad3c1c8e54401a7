using System.Globalization;
using System.Text;
using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Serialization;

namespace Game.Framework;

public partial class ErrorLogger
{
    /// <summary>The status of a server whose disk is full or cannot be written.</summary>
    public const int CannotSaveStatus = 507;

    private const int NoAnswerStatus = 503;
    private const int MaxBodyLength = 1000;
    private const int MaxTraces = 10;

    /// <summary>The words for a failed game-server request: those of its status, with what the server had to add.</summary>
    public static void ExtractErrorFromResponse(Response? response, out string title, out string text)
    {
        // The body of a reply that was cut short or could not be applied holds records, and nothing for the player to read.
        var body = response is { Failure: null, rawRequest.Status: not 200 } ? response.rawRequest.Text : null;
        ExtractErrorFromReply(response?.rawRequest.Status ?? NoAnswerStatus, body, out title, out text);
    }

    /// <summary>The words for a platform error: its own where the language has some, else its status and its code.</summary>
    public static void ExtractErrorFromErrorCode(ErrorCode errorCode, out string title, out string text)
    {
        var key = $"Error.{errorCode.Module}.{errorCode.Error}";
        ExtractErrorFromNumericCode(errorCode.Code, out var statusTitle, out _);
        title = LanguageManager.Get($"{key}.Title") is { Length: > 0 } ownTitle ? ownTitle : statusTitle;
        text = LanguageManager.Get(key) is { Length: > 0 } ownText ? ownText : Literal(errorCode);
    }

    internal static void ExtractErrorFromNumericCode(long code, out string title, out string text)
    {
        var key = code switch
        {
            400 or 401 or 403 or 404 or 408 or 503 or CannotSaveStatus => $"Error{code}",
            >= 400 and < 500 => "ErrorClient",
            >= 500 and < 600 => "ErrorServer",
            _ => "Error",
        };
        title = LanguageManager.Get(key);
        text = LanguageManager.Get(key + "Text");
    }

    internal static void ExtractErrorFromReply(long status, string? body, out string title, out string text)
    {
        ExtractErrorFromNumericCode(status, out title, out text);
        if (string.IsNullOrEmpty(body))
            return;

        if (Json.Deserialize(body) is not ArrayDict reply)
            text += "\n- " + Literal(body[..Math.Min(body.Length, MaxBodyLength)]);
        else if ((reply["system"] as ArrayDict ?? reply)["message"] is { } message)
            text += "\n- " + Literal(message);
        else if (reply["error"] is string { Length: > 0 } error)
            text = Literal(ConfigDatabase.IsProduction ? error : WithDebugDetails(error, reply));
    }

    /// <summary>The words that the language has for just this refusal of the game server; null if it has none.</summary>
    internal static string? GetOwnWords(Response? response) =>
        response is { Failure: null, rawRequest: { Status: not 200 } request }
        && Json.Deserialize(request.Text) is ArrayDict refusal
        && LanguageManager.Get($"Error.{refusal["service"]}.{refusal["error"]}") is { Length: > 0 } words
            ? words
            : null;

    private static string WithDebugDetails(string error, ArrayDict reply)
    {
        var text = new StringBuilder(error);
        if (reply["exception"] is { } exception)
            text.Append("\n\n").Append(TextOf(exception));

        if ((reply["traces"] as ArrayDict)?["Application Trace"] is List<object?> traces)
        {
            text.Append("\n\n");
            foreach (var entry in traces.Take(MaxTraces).OfType<ArrayDict>())
                text.Append(TextOf(entry["trace"])).Append('\n');
        }
        return text.ToString();
    }

    // The dialog shows rich text, and what a server says is not markup.
    private static string Literal(object value) => Text.Escape(TextOf(value));

    private static string TextOf(object? value) => value is ArrayDict or List<object?>
        ? Json.Serialize(value)
        : Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
