using System.Globalization;
using Backend.Definitions.Collection;
using Backend.Definitions.Idle;
using Backend.Definitions.Market;
using Backend.Definitions.Reading;

namespace Backend.Definitions.Tutorials;

/// <summary>One key of a command or a condition, and how its attribute is read. The attribute has the key's name.</summary>
internal sealed record TutorialField(string Name, Func<Source, string, object> Read, bool IsRequired = false)
{
    /// <summary>What fits a bubble and is still read, in the default language. Translations may be longer.</summary>
    private const int LongestLine = 90;

    public TutorialField Required => this with { IsRequired = true };

    public static TutorialField Flag(string name) => new(name, (source, key) => source.Flag(key));

    public static TutorialField Integer(string name) => new(name, (source, key) => source.Integer(key, min: 0));

    public static TutorialField Seconds(string name) => new(name, (source, key) => source.Number(key));

    /// <summary>Something that only the client knows, such as a panel or a bundle.</summary>
    public static TutorialField Word(string name) => new(name, (source, key) => source.Text(key));

    public static TutorialField Words(string name) => new(name, (source, key) => source.Names(key));

    public static TutorialField OneOf(string name, params string[] choices) => OneOf(name, _ => choices);

    /// <summary>The symbol of a store of any market.</summary>
    public static TutorialField Store(string name) => OneOf(name, catalog => Stores(catalog).Select(store => store.Symbol));

    /// <summary>The symbol of a listing of any market.</summary>
    public static TutorialField Listing(string name) =>
        OneOf(name, catalog => Stores(catalog).SelectMany(store => store.Listings).Select(listing => listing.Symbol));

    /// <summary>A text that the player reads.</summary>
    public static TutorialField Line(string name) => new(name, (source, key) => source.Text(key).Length <= LongestLine
        ? source.Localized(key)
        : throw source.Problem($"\"{key}\" has more than {LongestLine} characters"));

    /// <summary>The id of an agent, which stands for its name; or, with translations beside it, a text.</summary>
    public static TutorialField Speaker(string name) => new(name, (source, key) =>
        Localized.Languages.Any(language => source.Has($"{key}.{language}"))
            ? source.Localized(key)
            : source.Reference<AgentDefinition>(key).Name);

    /// <summary>The id of a definition, which is sent as its symbol.</summary>
    public static TutorialField Symbol<T>(string name) where T : Definition =>
        new(name, (source, key) => source.Reference<T>(key).Symbol);

    /// <summary>The id of a goal, such as "2.4", in the stage that "stage" names.</summary>
    public static TutorialField Goal(string name) => new(name, (source, key) =>
    {
        var stage = source.Reference<StageDefinition>("stage");
        var symbol = $"idle_goal.{source.Text("stage")}.{source.Text(key)}";
        return stage.Goals.Any(goal => goal.Symbol == symbol)
            ? symbol
            : throw source.Problem($"\"{key}\" names \"{source.Text(key)}\", but that stage has no such goal");
    });

    /// <summary>Two shares of the screen, from its bottom left.</summary>
    public static TutorialField Position(string name) => new(name, (source, key) =>
        source.Text(key).Split(' ').Select(Share).ToArray() is [>= 0 and <= 1, >= 0 and <= 1] shares
            ? shares
            : throw source.Problem($"\"{key}\" must be two numbers from 0 to 1, but is \"{source.Text(key)}\""));

    private static TutorialField OneOf(string name, Func<Catalog, IEnumerable<string>> choicesIn) => new(name, (source, key) =>
    {
        var (text, choices) = (source.Text(key), choicesIn(source.Catalog));
        return choices.Contains(text)
            ? text
            : throw source.Problem($"\"{key}\" must be one of {string.Join(", ", choices)}, but is \"{text}\"");
    });

    private static IEnumerable<StoreDefinition> Stores(Catalog catalog) =>
        catalog.All<MarketDefinition>().SelectMany(market => market.Stores);

    private static double Share(string text) => double.TryParse(text, CultureInfo.InvariantCulture, out var share) ? share : -1;
}
