using Backend.Definitions.Collection;
using Backend.Definitions.Idle;
using Backend.GameServer.State;

namespace Backend.GameServer.Rules;

/// <summary>How operations and their stages begin.</summary>
internal static class Stages
{
    public static void BeginOperation(this Turn turn, OperationDefinition definition)
    {
        var operation = new Operation { Id = turn.Player.NewId(), Definition = definition };
        turn.Player.Operations.Add(operation);
        turn.BeginStage(operation, 0);
        turn.RenewFloatingAd(operation);
    }

    public static void BeginNextStage(this Turn turn, Operation operation)
    {
        var next = operation.StageIndex + 1;
        var wasLast = next == operation.Definition.Stages.Count;
        operation.HighestCompleted = Math.Max(operation.HighestCompleted, next);
        operation.IsRerun |= wasLast;
        turn.BeginStage(operation, wasLast ? operation.Definition.RerunFrom : next);
    }

    /// <summary>
    /// Definitions may have been edited since the player was stored. New numbers simply apply; when the stage has other
    /// rooms or another number of slots, it begins again.
    /// </summary>
    public static void FitToDefinitions(this Turn turn, Operation operation)
    {
        if (operation.Definition is null)
            throw new InvalidDataException($"Player {turn.Player.Id} runs an operation that is no longer defined.");

        var index = Math.Min(operation.StageIndex, operation.Definition.Stages.Count - 1);
        var stage = operation.Definition.Stages[index];
        var fits = index == operation.StageIndex
            && operation.Generators.Select(generator => generator.Room).SequenceEqual(stage.Rooms)
            && operation.Goals.Count == stage.Slots.Count;
        if (fits)
            turn.FitGoals(operation);
        else
            turn.BeginStage(operation, index);
    }

    public static bool Meets(this Player player, IEnumerable<(AgentDefinition Agent, int Level)> needs) =>
        needs.All(need => player[need.Agent].Level >= need.Level);

    private static void BeginStage(this Turn turn, Operation operation, int index)
    {
        var player = turn.Player;
        operation.StageIndex = index;
        var stage = operation.Stage;
        operation.Balance = stage.StartCurrency;
        operation.Unboosted = 0;
        operation.Generators = [.. stage.Rooms.Select(room => new Generator(player.NewId(), room))];

        // The client misses the step from level 0 to 1, so an upgrade is born at a level 1 that changes nothing.
        foreach (var room in stage.Rooms)
            player.Holdings.TryAdd(room.Generator.Symbol, new Holding(0, Level: 1));

        // New ids: the client takes a known goal that changes at the same index for a stale one, and ignores it.
        operation.Goals = [.. stage.Slots.Select((_, slot) => new Goal(player.NewId(), slot))];
        foreach (var goal in operation.Goals)
            turn.Activate(goal, operation);
    }
}
