using System.Text;
using System.Text.RegularExpressions;
using Engine.Assets;

namespace Game.Framework;

/// <summary>Finds the mistakes in texts that the running game would only show as a blank label.</summary>
public static partial class LanguageCheck
{
    private const string EnglishFile = "language_en.lang";

    /// <summary>Holds every language against English, and English against the keys that scenes and code name.</summary>
    /// <param name="contentFolder">The authored content, with the tables in its folder "languages".</param>
    /// <param name="sourceFolder">The game's code, where it is at hand.</param>
    public static IReadOnlyList<ContentError> Run(string contentFolder, string? sourceFolder = null)
    {
        var languages = Path.Combine(contentFolder, "languages");
        var englishPath = Path.Combine(languages, EnglishFile);
        if (!File.Exists(englishPath))
            return [new ContentError(englishPath, 0, "The English table is missing.")];

        var english = new LanguageFile(File.ReadAllText(englishPath));
        return
        [
            .. FilesIn(languages, "language_*.lang").SelectMany(path => CheckTable(path, english)),
            .. FilesIn(contentFolder, "*.xml").SelectMany(path => CheckUses(path, KeyInScene(), english)),
            .. FilesIn(sourceFolder, "*.cs").SelectMany(path => CheckUses(path, KeyInCode(), english)),
        ];
    }

    /// <summary>The English texts that neither the content nor the code could ask for.</summary>
    public static IReadOnlyList<ContentError> FindUnused(string contentFolder, string sourceFolder)
    {
        var path = Path.Combine(contentFolder, "languages", EnglishFile);
        if (!File.Exists(path))
            return [];

        var mentions = new KeyMentions(
            scenes: string.Concat(FilesIn(contentFolder, "*.xml").Select(File.ReadAllText)),
            code: string.Concat(FilesIn(sourceFolder, "*.cs").Select(File.ReadAllText)));
        return
        [
            .. new LanguageFile(File.ReadAllText(path)).Entries
                .Where(entry => !mentions.Include(entry.Key))
                .Select(entry => new ContentError(path, entry.Value.Line, $"\"{entry.Key}\" is not used.")),
        ];
    }

    private static IEnumerable<ContentError> CheckTable(string path, LanguageFile english)
    {
        var table = new LanguageFile(File.ReadAllText(path));
        foreach (var (line, message) in table.Faults)
            yield return new ContentError(path, line, message);

        foreach (var (key, (text, line)) in table.Entries)
        {
            if (MistakeIn(key, text, english) is { } mistake)
                yield return new ContentError(path, line, $"\"{key}\" {mistake}.");
        }

        foreach (var key in english.Entries.Keys.Where(key => !table.Entries.ContainsKey(key)))
            yield return new ContentError(path, 0, $"\"{key}\" is missing.");
    }

    private static string? MistakeIn(string key, string text, LanguageFile english)
    {
        if (!english.Entries.TryGetValue(key, out var original))
            return "is not an English key";
        if (!IsFormat(text))
            return "has a brace that is neither part of a placeholder nor doubled";

        var (found, expected) = (PlaceholdersOf(text), PlaceholdersOf(original.Text));
        return found == expected ? null : $"has the placeholders [{found}], but in English [{expected}]";
    }

    private static bool IsFormat(string text)
    {
        try
        {
            CompositeFormat.Parse(text);
            return true;
        }
        catch (FormatException)
        {
            return false;
        }
    }

    private static string PlaceholdersOf(string text) =>
        string.Join(' ', Placeholder().Matches(text.Replace("{{", "")).Select(match => match.Value + "}").Distinct().Order());

    private static IEnumerable<ContentError> CheckUses(string path, Regex use, LanguageFile english)
    {
        var source = File.ReadAllText(path);
        return
            from match in use.Matches(source)
            from key in match.Groups["key"].Captures
            where !english.Entries.ContainsKey(key.Value)
            select new ContentError(path, source.AsSpan(0, key.Index).Count('\n') + 1, $"\"{key.Value}\" has no English text.");
    }

    private static IEnumerable<string> FilesIn(string? folder, string pattern) => folder is null
        ? []
        : Directory.EnumerateFiles(folder, pattern, SearchOption.AllDirectories).Order(StringComparer.Ordinal);

    [GeneratedRegex(@"\{\d+")]
    private static partial Regex Placeholder();

    // "${name}" is a template's parameter, not a key. Call the parameter "key" too, and its uses are checked.
    [GeneratedRegex("""[\s.][kK]ey="(?<key>[^"$]+)["]""")]
    private static partial Regex KeyInScene();

    // A key that is put together at run time cannot be seen from here; its author tests it.
    [GeneratedRegex(
        """
        (?: LanguageManager\.Get | AddGoalWithTasks | \.T[A-Z][a-z]\w* ) \( \s*    # TTitle and its kin, of the dialog builders
        (?: [^"?;,()]+ \? \s* "(?<key>[^"]+)" \s* : \s* )?                         # the first of a choice of two
        "(?<key>[^"]+)" \s* [,)]
        """,
        RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex KeyInCode();
}
