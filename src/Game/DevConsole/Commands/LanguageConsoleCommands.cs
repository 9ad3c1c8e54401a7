namespace Game.DevConsole;

/// <summary>The language and its texts on the developer console.</summary>
[VexorConsoleCommandProvider]
public sealed class LanguageConsoleCommands
{
    [VexorConsoleCommand("LANG", "Change player's preferred in-game language", "LANG [SET <iso6391-language-code>")]
    public string Language(string[] args)
    {
        if (args is not [var code, ..])
            return $"Current Language: {LanguageManager.CurrentLanguage}";

        return LanguageManager.SetLanguage(code) ? $"Setting Override: {LanguageManager.CurrentLanguage}" : "Invalid Language";
    }

    [VexorConsoleCommand(["GLANG", "LA"], "Gets the client locale string for a given key", "GLANG")]
    public string GetText(string[] args) => args is [var key, ..] ? LanguageManager.Get(key) : "";
}
