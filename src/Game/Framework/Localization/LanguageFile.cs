using System.Text.RegularExpressions;

namespace Game.Framework;

/// <summary>
/// A text table as it is written: one <c>Key = text</c> to a line, comments after <c>#</c> on lines of their own.
/// In a text, <c>\n</c> breaks the line, <c>\s</c> is a blank that survives at either end, and <c>\\</c> is a backslash.
/// </summary>
internal sealed partial class LanguageFile
{
    private readonly Dictionary<string, Entry> _entries = [];
    private readonly List<Fault> _faults = [];

    /// <summary>Reads every line that can be read, so that one slip does not blank a whole language.</summary>
    public LanguageFile(string source)
    {
        var number = 0;
        foreach (var line in source.AsSpan().TrimStart('\uFEFF').EnumerateLines())
            Read(line.Trim(" \t"), ++number);
    }

    public IReadOnlyDictionary<string, Entry> Entries => _entries;

    public IReadOnlyList<Fault> Faults => _faults;

    private void Read(ReadOnlySpan<char> line, int number)
    {
        if (line.IsEmpty || line[0] == '#')
            return;

        var equals = line.IndexOf('=');
        var key = line[..Math.Max(equals, 0)].TrimEnd().ToString();
        if (key.Length == 0 || key.Any(char.IsWhiteSpace))
        {
            _faults.Add(new Fault(number, $"Expected \"Key = text\", found \"{line}\"."));
            return;
        }

        var text = Escape().Replace(line[(equals + 1)..].TrimStart(" \t").ToString(), escape => Unescape(escape.Value, number));
        if (!_entries.TryAdd(key, new Entry(text, number)))
            _faults.Add(new Fault(number, $"\"{key}\" already has a text in line {_entries[key].Line}."));
    }

    private string Unescape(string escape, int number)
    {
        switch (escape)
        {
            case @"\n": return "\n";
            case @"\s": return " ";
            case @"\\": return @"\";
            default:
                _faults.Add(new Fault(number, $@"Expected \n, \s or \\, found {escape}."));
                return escape;
        }
    }

    [GeneratedRegex(@"\\.?")]
    private static partial Regex Escape();

    public readonly record struct Entry(string Text, int Line);

    public readonly record struct Fault(int Line, string Message);
}
