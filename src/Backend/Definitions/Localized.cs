namespace Backend.Definitions;

/// <summary>A text that a player reads, in every language of the game.</summary>
internal sealed class Localized(IReadOnlyDictionary<string, string> texts)
{
    public const string DefaultLanguage = "en";

    public static IReadOnlyList<string> Languages { get; } = [DefaultLanguage, "de"];

    public string this[string language] => texts[language];

    /// <summary>The language of <see cref="Languages"/> that serves somebody who asked for <paramref name="wanted"/>.</summary>
    public static string Closest(string? wanted) =>
        Languages.FirstOrDefault(language => language.Equals(wanted, StringComparison.OrdinalIgnoreCase)) ?? DefaultLanguage;
}
