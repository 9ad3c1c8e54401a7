using Backend.Definitions.Collection;
using Backend.Definitions.Idle;
using Backend.GameServer.State;

namespace Backend.GameServer.Rules;

/// <summary>How operations and their stages begin.</summary>
internal static class Stages
{
    public static Operation BeginOperation(this Turn turn, OperationDefinition definition)
    {
        var operation = new Operation { Id = turn.Player.NewId(), Definition = definition, Stage = definition.Stages[0] };
        turn.Player.Operations.Add(operation);
        foreach (var founder in definition.Founders.Where(founder => turn.Player[founder].Level == 0))
            turn.Player[founder] = turn.Player[founder] with { Level = 1 };
        turn.BeginStage(operation, operation.Stage);
        return operation;
    }

    public static void BeginNextStage(this Turn turn, Operation operation)
    {
        var stages = operation.Definition.Stages;
        var next = operation.StageIndex + 1;
        var wasLast = next == stages.Count;
        operation.HighestCompleted = Math.Max(operation.HighestCompleted, next);
        if (wasLast)
            operation.Reruns++;
        turn.BeginStage(operation, stages[wasLast ? operation.Definition.RerunFrom : next]);

        // A nap is worth what the generators make, and here there are none yet.
        var grants = turn.Player.IdleGrants;
        foreach (var nap in grants.FindAll(grant => grant.OperationId == operation.Id && grant.Seconds is not null))
            grants[grants.IndexOf(nap)] = nap with { Amount = 0 };
    }

    public static void BeginStage(this Turn turn, Operation operation, StageDefinition stage)
    {
        operation.Stage = stage;
        operation.Balance = stage.StartCurrency;
        operation.Unboosted = 0;
        operation.LastIncomeAt = turn.Now;
        operation.Generators = [.. stage.Rooms.Select(turn.NewGenerator)];
        operation.ClaimedGoals = [];

        // New ids: the client takes a known goal that changes at the same index for a stale one, and ignores it.
        operation.Goals = [.. stage.Slots.Select((_, slot) => new Goal(turn.Player.NewId(), slot))];
        foreach (var goal in operation.Goals)
            turn.Activate(goal, operation);
        Turn.Raise(feature => feature.OnStageBegan(turn, operation));
    }

    public static Generator NewGenerator(this Turn turn, RoomDefinition room)
    {
        // The client misses the step from level 0 to 1, so an upgrade is born at a level 1 that changes nothing.
        turn.Player.Holdings.TryAdd(room.Generator.Symbol, new Holding(0, Level: 1));
        return new Generator(turn.Player.NewId(), room);
    }

    public static bool Meets(this Player player, IEnumerable<(AgentDefinition Agent, int Level)> needs) =>
        needs.All(need => player[need.Agent].Level >= need.Level);
}
