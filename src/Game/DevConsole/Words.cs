using System.Globalization;

namespace Game.DevConsole;

/// <summary>Reads the words of a command line. Numbers are read the same way in every culture.</summary>
internal static class Words
{
    private static readonly string[] CommandsWithPasswords = ["LOGIN_ACCOUNT", "REGISTER_ACCOUNT"];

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
    }

    /// <summary>A command line as it may be shown and remembered: without its words, if one is a password.</summary>
    public static string WithoutPassword(string line) =>
        Array.Find(CommandsWithPasswords, name => line.TrimStart().StartsWith(name, StringComparison.OrdinalIgnoreCase))
            is { } command
            ? command + " ***"
            : line;
}
