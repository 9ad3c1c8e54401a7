using Engine.Authoring;

namespace Varrow;

internal sealed class UsageException(string message) : Exception(message);

/// <summary>The words after a command. It takes those that it knows, and any that are left are a mistake.</summary>
internal sealed class Arguments(IEnumerable<string> words)
{
    private readonly List<string> _words = [.. words];

    public bool Flag(string name) => _words.Remove(name);

    public string? Option(string name)
    {
        var index = _words.IndexOf(name);
        if (index < 0)
            return null;
        if (_words.ElementAtOrDefault(index + 1) is not { Length: > 0 } value)
            throw new UsageException($"{name} needs a value.");

        _words.RemoveRange(index, 2);
        return value;
    }

    /// <summary>An option whose value is written as content would write it; an x may stand between two numbers.</summary>
    public T? Option<T>(string name) where T : struct
    {
        try
        {
            return Option(name) is { } value ? Values.Parse<T>(value.Replace('x', ' '), new Theme()) : null;
        }
        catch (FormatException problem)
        {
            throw new UsageException($"{name}: {problem.Message}");
        }
    }

    /// <summary>The first word that is no option. Take the options first.</summary>
    public string? Word() => _words.Find(word => !word.StartsWith('-')) is { } word && _words.Remove(word) ? word : null;

    public void ExpectNoMore()
    {
        if (_words is [var unknown, ..])
            throw new UsageException($"\"{unknown}\" means nothing here.");
    }
}
