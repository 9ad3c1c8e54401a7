using System.Text.Json;
using Backend.Definitions;
using Engine.Hosting;
using Game.Idle;
using Game.Online.Resources;
using Game.Serialization;
using Game.Tutorial;
using Game.Ui;
using Game.Ui.UISystem;
using Tickwork;
using Varrow.Tools.Climb;

namespace Varrow.Tools;

/// <summary>
/// Checks that the client knows each kind of goal that is defined, agrees with the backend on who counts it, has words and an
/// icon for it, and can lead a new player to it.
/// </summary>
/// <remarks>Its methods are given the folder that holds <c>definitions</c>.</remarks>
internal static class GoalCheck
{
    /// <summary>The goals of a kind that only the backend knows. With one of them up, the game does not start.</summary>
    public static IReadOnlyList<string> FindUnknown(string contentFolder) =>
    [
        .. DefinitionCheck.GoalRecords(contentFolder).Where(goal => !IsKnown(goal.Record))
            .Select(goal => $"{goal.Origin}: The client has no goal for <{Text(goal.Record, "type")}>."),
    ];

    /// <summary>
    /// The goals whose cards would have no words, or an empty square in the place of their icon, those whose progress nobody would
    /// see, and those in the first building to which the tutorial's arrow cannot lead.
    /// </summary>
    public static IReadOnlyList<string> Run(string contentFolder)
    {
        var goals = DefinitionCheck.GoalRecords(contentFolder).ToList();
        var (findings, icons) = (new List<string>(), new List<(string Goal, ImageRef? Icon)>());
        using (var game = new ScreenlessGame(contentFolder))
        {
            game.Start();
            foreach (var symbol in goals.SelectMany(goal => SymbolsOf(goal.Record)))
                ResourceCache.Current.FetchBySymbol(symbol, null);
            game.Await(() => true);

            // The arrow goes through one slot after the other, until the lamp can be lit.
            var stage = game.Stage.stageData;
            var ledTo = stage.goalDataSequences.SelectMany(slot => slot.goalIds).Take(stage.numberOfGoalsRequired).ToList();
            foreach (var (origin, record, isCountedByServer) in goals)
            {
                var (name, goal) = ($"{origin}: <{Text(record, "type")}>", PutUp(record));
                if (goal.Name.Length == 0)
                    findings.Add($"{name} has no words in the client.");

                if (goal.Archetype!.IsServerAuthoritative != isCountedByServer)
                    findings.Add($"{name} is in only one of IsServerAuthoritative (client) and IsCountedByServer (backend).");

                if (ledTo.Contains(goal.Archetype.TickworkId) && !HasArrow(goal, game.Stage))
                    findings.Add($"{name} has no strategy for the tutorial's arrow.");

                // A goal with a target may show the target's icon, which is checked with the target.
                if (goal.TargetResource is null)
                    icons.Add((name, goal.Icon));
            }
        }

        using var host = new HeadlessHost();
        AuthoredContent.Mount();
        findings.AddRange(icons.Where(each => !HasPicture(each.Icon)).Select(each => $"{each.Goal} has no icon in the client."));
        return findings;
    }

    private static string Text(JsonElement record, string field) => record.GetProperty(field).GetString()!;

    /// <summary>That of the goal, and that of its target, unless this is only a word such as "agent".</summary>
    private static IEnumerable<string> SymbolsOf(JsonElement goal) =>
        new[] { Text(goal, "full_resource_symbol"), Text(goal, "target") }.Where(symbol => symbol.Contains('.'));

    private static bool IsKnown(JsonElement record)
    {
        if (!Enum.TryParse<GoalType>(Text(record, "type"), ignoreCase: true, out _))
            return false;

        var archetype = new GoalArchetype();
        JsonSerializable.Deserialize(archetype, (IDictionary<string, object?>)Json.Deserialize(record.GetRawText())!);
        try
        {
            archetype.CreateData();
            return true;
        }
        catch (NotImplementedException)
        {
            return false;
        }
    }

    private static Goal PutUp(JsonElement record)
    {
        var goal = new Goal();
        JsonSerializable.Deserialize(goal, new Dictionary<string, object?>
        {
            ["archetype_id"] = record.GetProperty("id").GetInt64(),
            ["target_progression"] = 1.0,
        });
        return goal;
    }

    private static bool HasArrow(Goal slot, IStage stage)
    {
        var goal = slot.Archetype!.CreateData().CreateGoal(slot, new DifficultyManager(), TickworkService.Current.Events);
        return TargetStrategy.CreateForGoal(goal, stage) is not null;
    }

    private static bool HasPicture(ImageRef? icon) => icon is not null && ArtCheck.MissingPicture(PictureAddress.Of(icon)) is [];
}
