using Backend.Definitions;
using Backend.GameServer.Rules;
using Backend.GameServer.State;

namespace Backend.GameServer.Saves;

/// <summary>
/// Fits a player to definitions that have been edited since the save, so that the edit takes nothing away, pays nothing
/// twice and locks nothing. What has left the definitions has been loaded as null.
/// </summary>
internal static class Fitting
{
    public static void FitToDefinitions(this Turn turn)
    {
        var player = turn.Player;
        if (player.Operations is not [var main, ..] || !IsDefined(main))
            throw PlayerStore.Unusable("It stands in a building that this version of the game does not have.");

        player.Operations.RemoveAll(operation => !IsDefined(operation));
        foreach (var operation in player.Operations)
        {
            operation.HighestCompleted = Math.Max(operation.HighestCompleted, operation.StageIndex);
            turn.FitRooms(operation);
            turn.FitGoals(operation);
            turn.GrantMissedMembers(operation);
        }
    }

    private static bool IsDefined(Operation operation) => operation.Definition?.Stages.Contains(operation.Stage) == true;

    /// <summary>Keeps each generator with its room. The milestone rewards that waited in a removed room are paid.</summary>
    private static void FitRooms(this Turn turn, Operation operation)
    {
        var stage = operation.Stage;
        var stored = operation.Generators;
        operation.Generators =
            [.. stage.Rooms.Select(room => stored.Find(generator => generator.Room == room) ?? turn.NewGenerator(room))];

        var owed = stored.Except(operation.Generators)
            .SelectMany(removed => removed.PendingMilestones)
            .Select(milestone => stage.MilestoneReward(stage.Rooms[0].Generator, milestone));
        turn.Grant(owed, operation);
    }

    /// <summary>
    /// A slot keeps the goal that is up. Where that is gone, it goes on behind the last one that was claimed, and what had been
    /// done of the old goal is done of the new one.
    /// </summary>
    private static void FitGoals(this Turn turn, Operation operation)
    {
        var stored = operation.Goals;
        operation.Goals = [.. operation.Stage.Slots.Select((_, slot) => new Goal(turn.Player.NewId(), slot))];
        foreach (var goal in operation.Goals)
        {
            var sequence = operation.Stage.Slots[goal.Slot];
            if (stored.Find(each => each.Slot == goal.Slot && sequence.Contains(each.Definition)) is { } kept)
            {
                goal.Index = Array.IndexOf(sequence, kept.Definition);
                turn.Resume(goal, operation, kept);
            }
            else
            {
                goal.Index = Array.FindLastIndex(sequence, operation.HasClaimed) + 1;
                turn.Activate(goal, operation);
                if (stored.Find(each => each.Slot == goal.Slot) is { Definition: null } gone)
                    goal.TakeOver(gone);
            }
        }
    }

    /// <summary>
    /// Grants the founders, and the agents and costumes of goals that the player has passed: a room ahead may need one.
    /// </summary>
    private static void GrantMissedMembers(this Turn turn, Operation operation)
    {
        var missed = operation.Definition.Stages.SelectMany(stage => stage.Goals)
            .Where(operation.HasPassed)
            .SelectMany(goal => goal.Rewards.Select(reward => reward.Resource))
            .OfType<Holdable>()
            .Concat(operation.Definition.Founders)
            .Where(member => member.Joins && turn.Player[member].Level == 0)
            .Distinct();
        turn.Grant([.. missed.Select(member => new Reward(member, 1))], operation);
    }
}
