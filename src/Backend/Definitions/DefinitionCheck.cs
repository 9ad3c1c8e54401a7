using System.Text.Json;
using Backend.Definitions.Collection;
using Backend.Definitions.Idle;
using Backend.Definitions.Reading;

namespace Backend.Definitions;

/// <summary>Finds what is wrong with the definitions without playing them. The backend does not start on such faults.</summary>
public static class DefinitionCheck
{
    /// <summary>
    /// The client has these in its code. When the backend does not know one, it waits, fails, or takes one event for the other.
    /// </summary>
    private static readonly string[] SymbolsOfTheClient =
    [
        "currency.soft_currency",
        "currency.hard_currency",
        "currency.event_soft_currency",
        "currency.starter_event_soft_currency",
        CategoryDefinition.BoostSymbol,
        "idle_modifier_category.generator_speed_multiplicative",
        "idle_modifier_category.ascension_power_multiplicative",
        "idle_content.starter_event_content",
        "traits.config",
        "repeatable_dialogue.event_intro",
        "repeatable_dialogue.event_outro",
        "repeatable_dialogue.starter_event_intro",
    ];

    /// <summary>One line for each problem, beginning with its file and line where it has one.</summary>
    /// <param name="contentFolder">The folder that holds <c>definitions</c>.</param>
    public static IReadOnlyList<string> Run(string contentFolder) => Inspect(contentFolder).Problems;

    /// <summary>
    /// Every definition as the client gets it, and the pictures of every listing. None while there are problems.
    /// </summary>
    public static IEnumerable<(string Origin, JsonElement Record)> Records(string contentFolder) =>
        Inspect(contentFolder) is (var catalog, [])
            ? catalog.Definitions.Select(definition => (definition.Origin, definition.In(Localized.DefaultLanguage).Record))
                .Concat(
                    from market in catalog.All<Market.MarketDefinition>()
                    from listing in market.Stores.SelectMany(store => store.Listings)
                    select (listing.Origin, JsonSerializer.SerializeToElement(listing.Images)))
            : [];

    /// <summary>
    /// The records of the definitions that may not borrow pictures: the machines of the main operation, and all costumes.
    /// The machines of an event may.
    /// </summary>
    public static IEnumerable<(string Origin, string Key, JsonElement Record)> RecordsWithOwnArt(string contentFolder) =>
        Inspect(contentFolder) is (var catalog, [])
            ? catalog.Definitions
                .Where(definition => definition is GeneratorDefinition { Operation.Gates: not null } or CostumeDefinition)
                .Select(definition =>
                    (definition.Origin, definition.Symbol.Split('.')[^1], definition.In(Localized.DefaultLanguage).Record))
            : [];

    /// <summary>The records of all goals, and whether the backend counts their progress. None while there are problems.</summary>
    public static IEnumerable<(string Origin, JsonElement Record, bool IsCountedByServer)> GoalRecords(string contentFolder) =>
        Inspect(contentFolder) is (var catalog, [])
            ? catalog.All<StageDefinition>().SelectMany(stage => stage.Goals)
                .Select(goal => (goal.Origin, goal.In(Localized.DefaultLanguage).Record, goal.IsCountedByServer))
            : [];

    internal static Catalog Load(string contentFolder) => Inspect(contentFolder) switch
    {
        (var catalog, []) => catalog,
        (_, var problems) => throw new InvalidDataException(string.Join('\n', problems.Prepend("The definitions have faults:"))),
    };

    private static (Catalog Catalog, List<string> Problems) Inspect(string contentFolder)
    {
        var problems = new List<string>();
        var catalog = CatalogReader.Read(Path.Combine(contentFolder, "definitions"), problems);
        if (problems.Count == 0)
            problems.AddRange(Whole(catalog).Concat(catalog.All<OperationDefinition>().SelectMany(Reachability.Problems)));
        return (catalog, problems);
    }

    private static IEnumerable<string> Whole(Catalog catalog)
    {
        foreach (var symbol in SymbolsOfTheClient.Where(symbol => catalog.Find(symbol) is null))
            yield return $"The client looks up \"{symbol}\", which is not defined";

        var operations = catalog.All<OperationDefinition>().ToList();
        if (operations.Count(operation => operation.Gates is not null) != 1)
            yield return "Exactly one <operation> must have <gates>, which makes it the main one";

        IEnumerable<Definition> members =
        [
            .. catalog.All<StageDefinition>(), .. catalog.All<GeneratorDefinition>(), .. catalog.All<AgentDefinition>(),
            .. catalog.All<CollectorDefinition>(),
        ];
        foreach (var member in members)
        {
            var homes = operations.Count(operation => operation.Holds(member));
            var rule = member switch
            {
                StageDefinition => "names it in \"stages\"",
                GeneratorDefinition => "has a <room> with it",
                CollectorDefinition => "names its set in \"collectors\"",
                _ => "has a machine that one of its bonuses is \"for\"",
            };
            if (homes != 1)
                yield return $"{member.Origin}: {member.Symbol} belongs to {homes} operations instead of the one that {rule}";
        }
    }
}
