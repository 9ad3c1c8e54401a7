using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Game.Serialization;

namespace Game.Tests;

/// <summary>Keeps the floors of <c>src/Game</c> as <c>docs/architecture.md</c> draws them.</summary>
public sealed partial class FloorTests
{
    private enum Floor { Base, Kit, Model, Features, Top }

    private static readonly Dictionary<Floor, string[]> Folders = new()
    {
        [Floor.Base] = ["Framework", "Serialization", "Bundles"],
        [Floor.Kit] = ["Online", "Ui", "Audio"],
        [Floor.Model] = ["Idle", "Currency", "Purchasing", "Analytics"],
        [Floor.Features] = ["IdleScreen", "Account", "Collection", "Rewards", "Store", "Live", "Tutorial", "Ads", "Social"],
        [Floor.Top] = ["Shell", "DevConsole"],
    };

    /// <summary>The arrows upwards that the design forces: a folder, or a whole floor, and the types it may name.</summary>
    private static readonly (string From, string[] Types)[] Forced =
    [
        // Errors of the server are shown in a popup, and the store knows the device's country.
        ("Framework", ["Response", "ErrorCode", "UIMgr", "PaymentDelegateIAP"]),

        // The platform owns the analytics tracker, and a reply may carry rewards.
        ("Online", ["AnalyticsTracker", "GrantableReward"]),

        // The tutorials' queue reports its states, closes the mask on a skip, and ends a tooltip on behalf of its trigger.
        ("Online", ["TutorialAnalyticsEvent", "TutorialMaskPanel", "TutorialID", "ModelessTooltipCommand"]),

        // The simulation hears of new members, asks for the running event, and holds floating ads back for the idle screen.
        ("Idle", ["CostumeCreatedEvent", "CollectionMemberCreatedEvent", "ActiveEventService", "Theme", "IdlePanel"]),

        // Definitions tell the screens how they are displayed.
        ("Idle", ["IdleCurrencyMaterialSource", "ShardState"]),

        // Cheats are read, and console commands declared, where they apply.
        ("Idle", ["GameCommands", "VexorConsole"]),
        (nameof(Floor.Features), ["GameCommands", "VexorConsole"]),

        // A feature's screen makes room for these, or waits for them.
        (nameof(Floor.Features), ["MainHUDPanel", "GameSettingsPanel", "StartupLoadingScreen", "GameService"]),

        // The account screen and the bulletins are pages of the settings menu, and lead back to it.
        ("Account", ["GameSettingsMenu"]),
        ("Live", ["GameSettingsMenu"]),

        // The shop's tile for the offer wall appears together with the display's button.
        ("Store", ["HudRevealLevels"]),
    ];

    [Fact]
    public void No_file_names_a_type_of_a_higher_floor()
    {
        var types = typeof(ISerializable).Assembly.GetTypes()
            .Where(type => !type.IsNested && type.Namespace?.StartsWith("Game.", StringComparison.Ordinal) == true)
            .ToLookup(type => type.Name.Split('`')[0]);
        var root = SourceFolder();

        var arrows =
            from path in Directory.EnumerateFiles(root, "*.cs", SearchOption.AllDirectories)
            let file = Path.GetRelativePath(root, path)
            let folder = file.Split(Path.DirectorySeparatorChar)[0]
            from type in TypesNamedIn(File.ReadAllText(path), types)
            where FloorOf(type) > FloorOf(folder) && !IsForced(folder, type)
            select $"{file} ({FloorOf(folder)}) names {type.FullName} ({FloorOf(type)})";

        var found = arrows.Distinct().ToList();
        Assert.True(found.Count == 0, $"Move the type down or its user up:\n{string.Join('\n', found)}");
    }

    private static IEnumerable<Type> TypesNamedIn(string source, ILookup<string, Type> types)
    {
        var code = CommentOrString().Replace(source, "");
        return
            from name in QualifiedName().Matches(code)
            let words = name.Value.Split('.')
            from place in Enumerable.Range(0, words.Length)
            from type in types[words[place]]
            where place == 0 ? code.Contains($"using {type.Namespace};") : type.Namespace!.EndsWith($".{words[place - 1]}")
            select type;
    }

    private static bool IsForced(string folder, Type type) =>
        Forced.Any(arrow => (arrow.From == folder || arrow.From == $"{FloorOf(folder)}") && arrow.Types.Contains(type.Name));

    /// <summary>A feature's records, interfaces and enumerations are part of the model.</summary>
    private static Floor FloorOf(Type type)
    {
        var floor = FloorOf(type.Namespace!.Split('.')[1]);
        var isData = type.IsInterface || type.IsEnum || type.IsAssignableTo(typeof(ISerializable));
        return floor == Floor.Features && isData ? Floor.Model : floor;
    }

    private static Floor FloorOf(string folder) =>
        Folders.Where(floor => floor.Value.Contains(folder)).Select(floor => (Floor?)floor.Key).SingleOrDefault()
        ?? throw new InvalidOperationException($"Give src/Game/{folder} a floor, here and in docs/architecture.md.");

    private static string SourceFolder([CallerFilePath] string thisFile = "") =>
        Path.GetFullPath(Path.Combine(thisFile, "../../../src/Game"));

    [GeneratedRegex("""//.*|"[^"\n]*"|namespace .*""")]
    private static partial Regex CommentOrString();

    [GeneratedRegex(@"(?<![\w.])\w+(\.\w+)*")]
    private static partial Regex QualifiedName();
}
