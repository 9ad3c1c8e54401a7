using System.Text.RegularExpressions;

namespace Game.Framework;

/// <summary>All that could be the key of a text. In doubt it counts, so that nobody is told to delete a text in use.</summary>
internal sealed partial class KeyMentions(string scenes, string code)
{
    private readonly HashSet<string> _whole = [.. Find(Word(), scenes), .. Find(Literal(), code)];
    private readonly HashSet<string> _heads = [.. Find(Head(), code)];
    private readonly HashSet<string> _tails = [.. Find(Tail(), code)];

    public bool Include(string key) =>
        _whole.Contains(key)
        || _heads.Any(head => IsFilledIn(key, head))
        || _tails.Any(tail => key.EndsWith(tail, StringComparison.Ordinal) && Include(key[..^tail.Length]));

    // A word must end where the head does, or $"Error{code}" would vouch for the text of every error.
    private static bool IsFilledIn(string key, string head) =>
        key.Length > head.Length && key.StartsWith(head, StringComparison.Ordinal)
        && !(char.IsLetter(head[^1]) && char.IsLetter(key[head.Length]));

    private static IEnumerable<string> Find(Regex pattern, string text) =>
        pattern.Matches(text).Select(match => match.Groups[1].Value);

    [GeneratedRegex(@"([\w.]+)")]
    private static partial Regex Word();

    [GeneratedRegex("""["]([\w.]+)(?=")""")]
    private static partial Regex Literal();

    // $"Error{code}" and "Level" + number
    [GeneratedRegex("""["]([\w.]+)(?:\{|" \+)""")]
    private static partial Regex Head();

    // $"{key}.Title" and key + "Short"
    [GeneratedRegex("""(?:\}|\+ ")([\w.]+)["]""")]
    private static partial Regex Tail();
}
