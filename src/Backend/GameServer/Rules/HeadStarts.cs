using System.Globalization;
using Backend.Definitions;
using Backend.Definitions.Collection;
using Backend.Definitions.Idle;
using Backend.Definitions.Tutorials;
using Backend.GameServer.State;
using Backend.GameServer.Tutorials;

namespace Backend.GameServer.Rules;

/// <summary>Takes a player who has just been created to where a <see cref="HeadStart"/> says.</summary>
internal static class HeadStarts
{
    /// <exception cref="ArgumentException">The head start names something that is not defined.</exception>
    public static void Apply(this Turn turn, HeadStart start)
    {
        var operation = turn.Player.Main;
        if (start.At is { } id)
            turn.SkipTo(operation, StageOf(turn, id));
        foreach (var entry in EntriesOf(start.Owning))
            turn.Own(entry);

        foreach (var generator in start.IsAutomated ? operation.Generators : [])
        {
            generator.Units = 1;
            generator.IsAutomated = true;
            generator.LastCollectedAt = turn.Now;
        }

        // Last, because the target of a dynamic goal depends on what the stage produces.
        foreach (var entry in EntriesOf(start.Goals))
            turn.PutUpGoal(operation, entry);
        turn.MeasureGoals(operation);
        foreach (var tutorial in start.WithTutorials ? [] : turn.Catalog.All<TutorialDefinition>())
            turn.Player.State<TutorialProgress>().Reach(tutorial, TutorialProgress.Completed);
    }

    /// <summary>Passes the stages before <paramref name="stage"/>. Of their rewards, the player gets only the agents.</summary>
    public static void SkipTo(this Turn turn, Operation operation, StageDefinition stage)
    {
        while (operation.Stage != stage)
        {
            operation.Goals.ForEach(goal => turn.SkipGoals(operation, goal, next: null));
            turn.BeginNextStage(operation);
        }
    }

    private static StageDefinition StageOf(Turn turn, string id) =>
        turn.Catalog.Main.Stages.FirstOrDefault(stage => stage == turn.Catalog.Named<Definition>(id))
        ?? throw new ArgumentException($"The main operation has no stage \"{id}\".");

    private static string[] EntriesOf(string list) =>
        list.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    private static void PutUpGoal(this Turn turn, Operation operation, string entry)
    {
        var stage = operation.Stage;
        var next = stage.Goals.FirstOrDefault(goal => goal.Symbol == $"idle_goal.{stage.Key}.{entry}");
        var slot = operation.Goals.Find(
            goal => next is null ? entry == $"{goal.Slot + 1} done" : stage.Slots[goal.Slot].Contains(next));
        turn.SkipGoals(operation, slot ?? throw new ArgumentException($"{stage.Key} has no goal \"{entry}\"."), next);
    }

    /// <summary>Passes the goals of a slot that come before <paramref name="next"/>, or all of them if that is null.</summary>
    private static void SkipGoals(this Turn turn, Operation operation, Goal goal, GoalDefinition? next)
    {
        while (goal.Definition is { } skipped && skipped != next)
        {
            foreach (var (resource, _) in skipped.Rewards)
            {
                if (resource is AgentDefinition && turn.Player[resource].Level == 0)
                    turn.Grant([new Reward(resource, 1)], operation);
            }

            goal.Index++;
            turn.Activate(goal, operation);
        }
    }

    private static void Own(this Turn turn, string entry)
    {
        switch (entry.Split(' '))
        {
            case [var id, "level", var level]:
                var item = Find(id);
                turn.Player[item] = turn.Player[item] with { Level = int.Parse(level, CultureInfo.InvariantCulture) };
                break;
            case [var quantity, var id]:
                turn.Grant([new Reward(Find(id), int.Parse(quantity, CultureInfo.InvariantCulture))], turn.Player.Main);
                break;
            default:
                throw new ArgumentException($"Expected something like \"5 brass\" or \"odo level 3\", but got \"{entry}\".");
        }

        Grantable Find(string id) => turn.Catalog.Named<Grantable>(id)
            ?? throw new ArgumentException($"Nothing that can be owned has the id \"{id}\".");
    }
}
