using System.Text.RegularExpressions;
using Backend.Http;
using WordFilter;

namespace Backend.Platform.Social;

/// <summary>The checks on whatever one player writes for others to read.</summary>
internal static partial class PublicText
{
    private const int MaxPlayerNameLength = 18;
    private const int MaxCheckedLength = 500;

    [GeneratedRegex(@"\S+")]
    private static partial Regex Word { get; }

    /// <summary>Maps the check without a token: the console asks it as it would ask a service of somebody else's.</summary>
    public static void Map(PlatformRoutes routes) => routes.Anonymous.Get("/dev/checkTextForProfanity", call =>
        new { hasProfanity = IsOffensive(Line("text", call.Request.Query.Text("text"), MaxCheckedLength, minLength: 0)) });

    /// <summary>Returns the name trimmed, or refuses it.</summary>
    public static string PlayerName(string text)
    {
        var name = text.Trim();
        if (name.Length is 0 or > MaxPlayerNameLength || !name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter == ' '))
            throw Refusal.Malformed($"A name has 1 to {MaxPlayerNameLength} letters, digits and spaces.");
        return Name("name", name, MaxPlayerNameLength);
    }

    /// <summary>A <see cref="Line"/> that is also refused when it is offensive.</summary>
    public static string Name(string what, string text, int maxLength)
    {
        var name = Line(what, text, maxLength);
        return IsOffensive(name) ? throw new Refusal(400, "ProfanityError", $"This {what} is not allowed.") : name;
    }

    /// <summary>Returns one line of text trimmed, or refuses it.</summary>
    public static string Line(string what, string text, int maxLength, int minLength = 1)
    {
        var line = text.Trim();
        return line.Length >= minLength && line.Length <= maxLength && !line.Any(char.IsControl)
            ? line
            : throw Refusal.Malformed($"A {what} is one line of {minLength} to {maxLength} characters.");
    }

    /// <summary>Replaces each offensive word with asterisks.</summary>
    public static string Censor(string text) =>
        Word.Replace(text, word => IsOffensive(word.Value) ? new string('*', word.Length) : word.Value);

    private static bool IsOffensive(string text) => SimpleBadWordFilter.CheckForAny(text, out _);
}
