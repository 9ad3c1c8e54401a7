using System.Globalization;

namespace Game.DevConsole;

/// <summary>Reads the words of a command line. Numbers are read the same way in every culture.</summary>
internal static class Words
{
    private static readonly string[] CommandsWithPasswords = ["LOGIN_ACCOUNT", "REGISTER_ACCOUNT"];
    private static readonly string[] SecretEndings = ["_key", "_secret", "_salt"];

    extension(string word)
    {
        /// <summary>The word as a whole number, or null.</summary>
        public int? AsInt => int.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : null;

        /// <summary>The word as an id, or null.</summary>
        public long? AsId => long.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out var id) ? id : null;

        /// <summary>The word as a finite number, or null.</summary>
        public double? AsNumber =>
            double.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && double.IsFinite(number)
                ? number
                : null;

        /// <exception cref="FormatException">The word is no whole number. The console shows this.</exception>
        public int ToInt() => word.AsInt ?? throw NotANumber(word);

        /// <inheritdoc cref="ToInt"/>
        public long ToId() => word.AsId ?? throw NotANumber(word);

        /// <inheritdoc cref="ToInt"/>
        public double ToNumber() => word.AsNumber ?? throw NotANumber(word);
    }

    /// <summary>Whether a setting of this name holds a key, which must stay out of log and history.</summary>
    public static bool IsSecretSetting(string name) =>
        Array.Exists(SecretEndings, ending => name.EndsWith(ending, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// A command line as it may be shown and remembered: without a password, or the value of a secret setting.
    /// </summary>
    public static string WithoutPassword(string line)
    {
        if (line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var config, "set", var key, _, ..]
            && IsSecretSetting(key))
            return $"{config} set {key} ***";

        var command =
            Array.Find(CommandsWithPasswords, name => line.TrimStart().StartsWith(name, StringComparison.OrdinalIgnoreCase));
        return command is null ? line : command + " ***";
    }

    private static FormatException NotANumber(string word) => new($"\"{word}\" is not a number that this command can use.");
}
