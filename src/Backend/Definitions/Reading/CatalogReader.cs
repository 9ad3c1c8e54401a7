using System.Security.Cryptography;
using System.Xml;
using System.Xml.Linq;
using Backend.Definitions.Collection;
using Backend.Definitions.Events;
using Backend.Definitions.Idle;
using Backend.Definitions.Market;

namespace Backend.Definitions.Reading;

/// <summary>Turns the XML files of a folder into a <see cref="Catalog"/>. Which file holds an element does not matter.</summary>
internal static class CatalogReader
{
    /// <summary>The top-level elements. Each may refer to the kinds above it.</summary>
    private static readonly (string Name, Func<Source, object> Read)[] Kinds =
    [
        ("currency", source => new CurrencyDefinition(source)),
        ("material", source => new MaterialDefinition(source)),
        ("time_skip", source => new TimeSkipDefinition(source)),
        ("category", source => new CategoryDefinition(source)),
        ("milestones", source => new MilestonesDefinition(source)),
        ("level_costs", source => new LevelCosts(source)),
        ("upgrades", source => new Upgrades(source)),
        ("generator", source => new GeneratorDefinition(source)),
        ("traits", source => new TraitsDefinition(source)),
        ("agent", source => new AgentDefinition(source)),
        ("costume", source => new CostumeDefinition(source)),
        ("collector", source => new CollectorDefinition(source)),
        ("set", source => new SetDefinition(source)),
        ("collector_set", source => new CollectorSetDefinition(source)),
        ("dialogue", source => new DialogueDefinition(source)),
        ("loot", source => new LootTable(source)),
        ("contextual_loot", source => new ContextualLootDefinition(source)),
        ("parcel", source => new ParcelDefinition(source)),
        ("stage", source => new StageDefinition(source)),
        ("operation", source => new OperationDefinition(source)),
        ("starter_event", source => new StarterEvent(source)),
        ("recurring_event", source => new RecurringEvent(source)),
        ("market", source => new MarketDefinition(source)),
        ("tutorial", source => new Tutorials.TutorialDefinition(source)),
        ("announcement", source => new Announcement(source)),
        ("mail", source => new Platform.Mail.MailDefinition(source)),
        ("letter", source => new Platform.Accounts.LetterDefinition(source)),
        ("calendar", source => new RewardCalendar(source)),
        ("errands", source => new GameServer.Errands.ErrandBoard(source)),
        ("sharing", source => new GameServer.Sharing.SharingRules(source)),
        ("follow", source => new GameServer.Sharing.FollowReward(source)),
        ("town", source => new GameServer.Town.TownTexts(source)),
        ("renamed", source => new Rename(source)),
    ];

    /// <summary>Stops after the first kind that has problems: what refers to it would only repeat them.</summary>
    public static Catalog Read(string folder, List<string> problems)
    {
        var catalog = new Catalog();
        var sources = ReadFiles(folder, catalog, problems).ToLookup(source => source.Name);
        problems.AddRange(sources.Where(group => !Kinds.Any(kind => kind.Name == group.Key))
            .Select(group => group.First().Problem("there is no such kind of definition").Message));

        foreach (var (name, read) in Kinds.TakeWhile(_ => problems.Count == 0))
        {
            foreach (var source in sources[name])
            {
                Attempt(() =>
                {
                    catalog.Add(source, read(source));
                    source.RequireAllRead();
                });
            }
        }

        if (problems.Count == 0)
            catalog.Deferred.ForEach(Attempt);

        return catalog;

        void Attempt(Action step)
        {
            try
            {
                step();
            }
            catch (InvalidDataException problem)
            {
                problems.Add(problem.Message);
            }
        }
    }

    private static List<Source> ReadFiles(string folder, Catalog catalog, List<string> problems)
    {
        var sources = new List<Source>();
        if (!Directory.Exists(folder))
        {
            problems.Add($"{folder}: there is no such folder");
            return sources;
        }

        using var digest = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var path in Directory.GetFiles(folder, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var file = Path.GetRelativePath(folder, path).Replace('\\', '/');
            try
            {
                var bytes = File.ReadAllBytes(path);
                digest.AppendData(bytes);
                using var stream = new MemoryStream(bytes);
                var root = new Source(XElement.Load(stream, LoadOptions.SetLineInfo), file, catalog);
                sources.AddRange(root.Name == "definitions" ? root.Children() : [root]);
            }
            catch (XmlException problem)
            {
                problems.Add($"{file}:{problem.LineNumber}: {problem.Message}");
            }
        }

        catalog.Fingerprint = Convert.ToHexStringLower(digest.GetCurrentHash(), 0, 8);
        return sources;
    }
}
