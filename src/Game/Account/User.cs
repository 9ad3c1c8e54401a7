using System.Diagnostics.CodeAnalysis;
using System.Text.RegularExpressions;
using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Serialization;
using WordFilter;

namespace Game.Account;

/// <summary>The player's account on the game server. Fetching it is the log-in: everything they have comes with it.</summary>
[RootObjectStore.Register("user", EditorWindowExposure.FirstInstance)]
public sealed partial class User : Online.GameServer.Account.User
{
    public const int EmptyNameError = -1;
    public const int RequestError = -2;
    public const int MaxNameLength = 18;

    public Character? character;

    /// <param name="response">Null if the name was refused without asking the server.</param>
    /// <param name="errorCode">One of the two constants, or the index of the filter's pattern that matched.</param>
    public delegate void ErrorCallback(Response? response, int errorCode);

    /// <summary>
    /// The last occurrence of each character that a name cannot have. Name fields remove its matches at every change.
    /// </summary>
    [GeneratedRegex(@"([^a-zA-Z0-9\s])(?!.*\1)")]
    public static partial Regex regexNameChecker { get; }

    [GeneratedRegex(" {2,}")]
    private static partial Regex Blanks { get; }

    /// <summary>Removes from a name field what a name cannot have. Call it at every change of the field.</summary>
    /// <returns>Whether there was any, which the player should be told.</returns>
    public static bool FilterName(InputField field)
    {
        // Each pass that removes something is another change, and so brings the next pass.
        var (typed, caret) = (field.Value, field.CaretIndex);
        var kept = string.Concat(regexNameChecker.Replace(typed, "").Where(sign => sign == ' ' || !char.IsWhiteSpace(sign)));

        // What stood between two blanks may have gone.
        field.Value = Blanks.Replace(kept, " ");
        if (field.Value != typed)
            field.CaretIndex = Blanks.Replace(string.Concat(typed[..caret].Where(IsAllowed)), " ").Length;
        return kept != typed;

        static bool IsAllowed(char sign) => sign == ' ' || char.IsAsciiLetterOrDigit(sign);
    }

    public static void Fetch(CallbackDelegate? success, CallbackDelegate? error) =>
        NetMsg.Get("user").OnSuccess(success).OnError(error).Send();

    /// <summary>
    /// Prepares the request: the caller adds its callbacks and sends. The game changes its language when the reply says so.
    /// </summary>
    public static NetMsg.Builder SetLanguage(string isoCode) => NetMsg.Post("user/set_lang").Param("new_lang", isoCode);

    /// <summary>Prepares the request: the caller adds its callbacks and sends.</summary>
    public static NetMsg.Builder SetPlayerName(string name) => NetMsg.Post("user/set_player_name").Param("new_name", name);

    public static void TryUpdatePlayerName(string? name, CallbackDelegate? success, ErrorCallback? error)
    {
        if (ValidatePlayerName(name, out var code))
            SetPlayerName(name).OnSuccess(success).OnError(response => error?.Invoke(response, RequestError)).Send();
        else
            error?.Invoke(null, code);
    }

    public static bool ValidatePlayerName([NotNullWhen(true)] string? name, out int code)
    {
        if (!string.IsNullOrEmpty(name))
            return !SimpleBadWordFilter.CheckForAny(name, out code);

        Log.Warning("AccountSettingsPanel: Player name string cannot be empty.");
        code = EmptyNameError;
        return false;
    }

    protected override void SerializeFields(IStreamSerializer s)
    {
        var oldLanguage = lang;
        base.SerializeFields(s);
        if (!string.IsNullOrEmpty(shard))
            ServiceManager.Resolve<PlatformService>().Shard = shard;
        s.Serialize("character", ref character);
        if (!string.IsNullOrEmpty(lang) && lang != oldLanguage)
            LanguageManager.SetLanguage(lang);
    }
}
