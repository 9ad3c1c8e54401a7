using Backend.Definitions;
using Backend.GameServer.Replies;
using Backend.GameServer.Rules;
using Backend.GameServer.State;

namespace Backend.GameServer.Idle;

/// <summary>
/// The records of an operation's balance, generators and goals. The client simulates these itself and is usually ahead,
/// so they are left out of the general comparison and sent only when that cannot set the client back.
/// </summary>
internal static class OperationRecords
{
    public static Fields Whole(Turn turn, Operation operation)
    {
        var definition = operation.Definition;
        var stage = operation.Stage;
        return new Fields(Balance(operation))
        {
            ["archetype_id"] = definition.Id,
            ["stage_id"] = stage.Id,
            ["stage_index"] = operation.StageIndex,
            ["rerun"] = operation.IsRerun,
            ["rerun_number"] = operation.Reruns,
            ["stages_completed"] = operation.StagesCompleted,
            ["highest_completed_op"] = operation.HighestCompleted,
            ["pending_unit_target_rewards"] = operation.PendingRewards,
            ["generators"] = operation.Generators.Select(generator => Generator(turn.Player, generator, withPending: true)),
            ["goals"] = operation.Goals.Select(Goal),
            ["dependent_resource_ids"] = definition.DependenciesOf(stage).Select(dependency => dependency.Id),
            ["relevant_agent_ids"] = definition.Agents.Select(agent => agent.Id),
            ["relevant_generator_ids"] = definition.Generators.Select(generator => generator.Id),
            ["ascension_rewards"] = stage.Fights.Select(fight => new { score = fight.Score, rewards = Rewards(fight.Rewards) }),
        };
    }

    /// <summary>The records for an operation that is still in the stage in which the client knows it.</summary>
    /// <param name="player">The operation's owner.</param>
    /// <param name="known">The operation as it was loaded.</param>
    /// <param name="operation">The operation as it is.</param>
    /// <param name="isSettled">Whether the request has carried this operation's commands.</param>
    public static IEnumerable<object> Changes(Player player, Operation known, Operation operation, bool isSettled)
    {
        // The client adds to these counters itself and takes a generator's off the total, so they go together or not at all.
        var tellsPending = operation.Generators.Zip(known.Generators)
            .Any(pair => pair.First.PendingRewards != pair.Second.PendingRewards);
        foreach (var generator in tellsPending ? operation.Generators : operation.Generators.Except(known.Generators))
            yield return Records.Update("idle_generator", Generator(player, generator, tellsPending));

        foreach (var (goal, before) in operation.Goals.Zip(known.Goals))
        {
            if (goal.Index != before.Index || (goal != before && goal.Definition is { IsCountedByServer: true }))
                yield return Records.Update("idle_goal", Goal(goal));
        }

        // In any other reply the balance could be older than a batch under way, and spoil the client's next prediction.
        var fields = isSettled ? Balance(operation) : [];
        if (tellsPending)
            fields["pending_unit_target_rewards"] = operation.PendingRewards;
        if (fields.Count > 0)
            yield return Records.Update("idle_content", new Fields(fields) { ["id"] = operation.Id, ["partial"] = true });
    }

    /// <summary>The goals that a gift may have brought forward: those that only the server counts.</summary>
    public static IEnumerable<object> CountedGoals(Operation operation) => operation.Goals
        .Where(goal => goal.Definition is { IsCountedByServer: true })
        .Select(goal => Records.Update("idle_goal", new Fields(Goal(goal)) { ["partial"] = true }));

    private static Fields Balance(Operation operation) =>
        new() { ["currency_earned"] = operation.Earned, ["currency_amount"] = operation.Balance };

    private static Fields Generator(Player player, Generator generator, bool withPending)
    {
        var isUnlocked = generator.Units > 0 || player.Meets(generator.Room.BuyNeeds);
        var fields = new Fields
        {
            ["id"] = generator.Id,
            ["archetype_id"] = generator.Room.Generator.Id,
            ["state"] = generator.IsAutomated ? "automated" : isUnlocked ? "unlocked" : "locked",
            ["unit"] = generator.Units,
            ["unit_target"] = generator.MilestonesReached,
            ["last_collected_at"] = generator.LastCollectedAt,
        };
        if (withPending)
            fields["pending_rewards"] = generator.PendingRewards;
        return fields;
    }

    private static Fields Goal(Goal goal) => new()
    {
        ["id"] = goal.Id,
        ["archetype_id"] = goal.Definition?.Id ?? 0,
        ["slot_index"] = goal.Slot,
        ["goal_index"] = goal.Index,
        ["progression"] = goal.Progress,
        ["target_progression"] = goal.Target,
        ["rewards"] = Rewards(goal.Definition?.Rewards ?? []),
    };

    private static IEnumerable<object> Rewards(IEnumerable<Reward> rewards) => rewards.Select(reward => reward.Record());
}
