using System.Globalization;
using System.Text.Json;
using System.Xml;
using System.Xml.Linq;

namespace Backend.Definitions.Reading;

/// <summary>
/// One element of a definitions file. It reads attributes as what they are meant to be, says where when they are not, and
/// notes what was read, so that a misspelt name does not pass for an absent one.
/// </summary>
internal sealed class Source(XElement element, string file, Catalog catalog)
{
    private const StringSplitOptions Tidy = StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries;

    private static readonly object WasRead = new();

    public Catalog Catalog => catalog;

    public string Name => element.Name.LocalName;

    public string Origin => $"{file}:{((IXmlLineInfo)element).LineNumber}";

    /// <summary>The authored "id". It becomes part of symbols and of the names of assets.</summary>
    public string Key => Text("id") is var key && key.All(letter => letter is (>= 'a' and <= 'z') or (>= '0' and <= '9') or '_')
        ? key
        : throw Unexpected("id", "lower-case letters, digits and underscores", key);

    public InvalidDataException Problem(string message) => new($"{Origin}: <{Name}>: {message}");

    public bool Has(string name) => element.Attribute(name) is not null;

    /// <summary>The text of an attribute that may be left out.</summary>
    public string? Optional(string name) => Has(name) ? Text(name) : null;

    public string Text(string name)
    {
        if (element.Attribute(name) is not { } attribute || string.IsNullOrWhiteSpace(attribute.Value))
            throw Problem($"\"{name}\" is missing");

        attribute.AddAnnotation(WasRead);
        return attribute.Value;
    }

    /// <summary>The default language stands under the plain name, the others under names like "title.de".</summary>
    public Localized Localized(string name) => new(Definitions.Localized.Languages.ToDictionary(
        language => language,
        language => Text(language == Definitions.Localized.DefaultLanguage ? name : $"{name}.{language}")));

    public bool Flag(string name) => Has(name) && Text(name) switch
    {
        "true" => true,
        "false" => false,
        var other => throw Unexpected(name, "true or false", other),
    };

    public double Number(string name) => ParseNumber(name, Text(name));

    public double[] Numbers(string name) => [.. Words(name).Select(word => ParseNumber(name, word))];

    public int Integer(string name, int min = 1) => ParseInteger(name, Text(name), min);

    public T Choice<T>(string name) where T : struct, Enum => ParseChoice<T>(name, Text(name));

    /// <summary>The element's own name as a choice.</summary>
    public T Kind<T>() where T : struct, Enum => ParseChoice<T>("element", Name);

    public T Reference<T>(string name) where T : class => Resolve<T>(name, Text(name));

    public T[] References<T>(string name) where T : class => [.. Names(name).Select(key => Resolve<T>(name, key))];

    /// <summary>Words with spaces between them, none of them twice.</summary>
    public string[] Names(string name)
    {
        var words = Words(name);
        return words.CountBy(word => word).FirstOrDefault(count => count.Value > 1).Key is { } repeated
            ? throw Problem($"\"{name}\" names \"{repeated}\" twice")
            : words;
    }

    /// <summary>Such as "40 brass, 2 button".</summary>
    public Reward[] Rewards(string name) =>
    [
        .. Phrases(name).Select(phrase => phrase is [var quantity, var key]
            ? new Reward(Resolve<Grantable>(name, key), ParseInteger(name, quantity, 1))
            : throw Unexpected(name, "amounts like \"40 brass, 2 button\"", Text(name))),
    ];

    public Reward Reward(string name) =>
        Rewards(name) is [var only] ? only : throw Unexpected(name, "one amount, like \"40 brass\"", Text(name));

    /// <summary>Such as "wick, odo 3": references, each with a level that is 1 unless it says otherwise.</summary>
    public (T Target, int Level)[] Levels<T>(string name) where T : class => !Has(name) ? [] :
    [
        .. Phrases(name).Select(phrase => phrase switch
        {
            [var key] => (Resolve<T>(name, key), 1),
            [var key, var level] => (Resolve<T>(name, key), ParseInteger(name, level, 1)),
            _ => throw Unexpected(name, "names with levels, like \"wick, odo 3\"", Text(name)),
        }),
    ];

    /// <summary>The child elements of one name, or all of them.</summary>
    public Source[] Children(string? name = null, int atLeast = 0)
    {
        var children = element.Elements().Where(child => name is null || child.Name == name).ToArray();
        if (children.Length < atLeast)
            throw Problem($"at least {atLeast} {(name is null ? "element" : $"<{name}>")} is needed inside");

        foreach (var child in children)
            child.AddAnnotation(WasRead);
        return [.. children.Select(child => new Source(child, file, catalog))];
    }

    public T? Child<T>(string name, Func<Source, T> read) where T : class => Children(name) switch
    {
        [] => null,
        [var only] => read(only),
        var several => throw several[1].Problem("there is one already"),
    };

    public void RequireAllRead()
    {
        if (element.Attributes().FirstOrDefault(IsUnread) is { } attribute)
            throw Problem($"\"{attribute.Name}\" means nothing here");

        foreach (var child in element.Elements())
        {
            var source = new Source(child, file, catalog);
            if (IsUnread(child))
                throw source.Problem($"this means nothing inside <{Name}>");
            source.RequireAllRead();
        }
    }

    private static bool IsUnread(XObject node) => !node.Annotations<object>().Contains(WasRead);

    private string[] Words(string name) => Text(name).Split(' ', Tidy);

    private IEnumerable<string[]> Phrases(string name) => Text(name).Split(',', Tidy).Select(phrase => phrase.Split(' ', Tidy));

    private T Resolve<T>(string name, string key) where T : class => catalog.Named<T>(key)
        ?? throw Problem($"\"{name}\" names \"{key}\", but " + (typeof(T) == typeof(Grantable)
            ? "no currency, material, agent or other reward has that id"
            : $"there is no such {typeof(T).Name.Replace("Definition", "")}"));

    private double ParseNumber(string name, string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && value is > 0 and < 1e200
            ? value
            : throw Unexpected(name, "a number above 0", text);

    private int ParseInteger(string name, string text, int min) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out var value) && value >= min
            ? value
            : throw Unexpected(name, $"a whole number from {min} on", text);

    private T ParseChoice<T>(string name, string text) where T : struct, Enum
    {
        var choices = Enum.GetValues<T>().ToDictionary(choice => JsonNamingPolicy.SnakeCaseLower.ConvertName(choice.ToString()));
        return choices.TryGetValue(text, out var chosen)
            ? chosen
            : throw Unexpected(name, $"one of {string.Join(", ", choices.Keys)}", text);
    }

    private InvalidDataException Unexpected(string name, string expected, string text) =>
        Problem($"\"{name}\" must be {expected}, but is \"{text}\"");
}
