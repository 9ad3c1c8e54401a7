using System.Diagnostics.CodeAnalysis;
using System.Text.RegularExpressions;

namespace WordFilter;

/// <summary>
/// Finds offensive words in what players call themselves, also when they are spaced out or spelt with digits. Client and
/// backend both ask it, so a name that the client lets through is not refused later. The list is content/words/offensive.txt.
/// </summary>
public static class SimpleBadWordFilter
{
    private const string LookAlikes = "@4^8©¢€3£ƒ69#1|02®$5§7+†¥";
    private const string Originals = "aaabcceeefgghiiorrsssttty";

    private static readonly Regex[] badWordRegex = ReadPatterns();

    /// <param name="word">The text to examine.</param>
    /// <param name="errorNum">The index of the pattern that matches, or -1.</param>
    public static bool CheckForAny(string word, out int errorNum)
    {
        errorNum = -1;
        foreach (var spelling in SpellingsOf(word).Distinct())
        {
            if (FindMatch(badWordRegex, spelling, out errorNum))
                return true;
        }
        return false;
    }

    /// <summary>Finds the first pattern of the list that matches; the code is its index, or -1.</summary>
    public static bool FindMatch(Regex[] list, string word, out int errorCode)
    {
        errorCode = Array.FindIndex(list, pattern => pattern.IsMatch(word));
        return errorCode >= 0;
    }

    /// <summary>Turns every run of one character into a single one: "aaAA" becomes "aA".</summary>
    public static string removeDuplicateLetters(string input) =>
        string.Concat(input.Where((letter, index) => index == 0 || letter != input[index - 1]));

    /// <summary>Replaces digits and signs with the letters that they resemble.</summary>
    [return: NotNullIfNotNull(nameof(input))]
    public static string? replaceLeetToText(string? input) => input is null
        ? null
        : string.Concat(input.Select(sign => LookAlikes.IndexOf(sign) is >= 0 and var index ? Originals[index] : sign));

    /// <summary>Keeps only the ASCII letters.</summary>
    [return: NotNullIfNotNull(nameof(input))]
    public static string? removeNumbers(string? input) => input is null ? null : string.Concat(input.Where(char.IsAsciiLetter));

    private static IEnumerable<string> SpellingsOf(string word)
    {
        foreach (var spelling in (string[])[word, replaceLeetToText(word)])
        {
            var joined = spelling.Replace(" ", "");
            yield return spelling;
            yield return joined;
            yield return removeDuplicateLetters(joined);
        }

        var letters = removeNumbers(word);
        yield return letters;
        yield return removeDuplicateLetters(letters);
    }

    private static Regex[] ReadPatterns()
    {
        using var list = new StreamReader(typeof(SimpleBadWordFilter).Assembly.GetManifestResourceStream("offensive.txt")!);

        // Culture-invariant, because in Turkish "I" is not the capital of "i".
        return
        [
            .. list.ReadToEnd().Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
                .Where(line => !line.StartsWith('#'))
                .Select(line => new Regex(line, RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)),
        ];
    }
}
