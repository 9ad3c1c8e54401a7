using Backend.Definitions;
using Backend.GameServer.Rules;
using Backend.GameServer.State;
using Backend.Http;

namespace Backend.GameServer.Idle;

/// <summary>The requests of the command queue: a plain batch, and those that claim something after their batch.</summary>
internal static class IdleRequests
{
    /// <summary>What the console's CE calls whichever event the player runs.</summary>
    private const string AnyEvent = "test_event";

    public static void Map(GameRoutes routes)
    {
        routes.PostQueued("idle/process_commands");
        routes.PostQueued("idle/claim_goal", ClaimGoal);
        routes.PostQueued("idle/claim_unit_target_rewards", ClaimMilestones);
        routes.PostQueued("idle/ascend", Ascend);
        routes.PostQueued("idle/resume_content", Resume, mayBypassQueue: true);
    }

    private static void ClaimGoal(GameCall call)
    {
        var (turn, operation) = (call.Turn, call.Operation);
        var goal = operation.Goal(call.Form.Id("goal_id"));
        if (goal.Definition is null)
            throw Refusal.OutOfStep("This slot has no goal left.");
        if (!IsForced(call) && !turn.MayBeClaimed(goal, operation))
            throw Refusal.OutOfStep($"This goal is not met yet: {goal.Progress:G6} of {goal.Target:G6}.");

        call.TellRewards("claim_goal_results", Claim(turn, operation, goal));
    }

    private static void ClaimMilestones(GameCall call)
    {
        var operation = call.Operation;
        var generators = call.Form.OptionalId("generator_id") is > 0 and var id
            ? [operation.Generator(id)]
            : operation.Generators;
        call.TellRewards("unit_target_rewards", call.Turn.Grant(TakePending(operation, generators), operation));
    }

    private static void Ascend(GameCall call)
    {
        var (turn, operation) = (call.Turn, call.Operation);
        var stage = operation.Stage;
        var score = call.Form.Integer("score", 0, int.MaxValue);
        if (!IsForced(call) && operation.GoalsCompleted < stage.GoalsRequired)
            throw Refusal.OutOfStep($"Only {operation.GoalsCompleted} of {stage.GoalsRequired} goals are completed.");

        // What was earned here cannot be claimed in the next stage. The goals count each other's rewards, but not the fight's.
        var earned = turn.Grant(TakePending(operation, operation.Generators), operation);
        while (operation.Goals.Find(each => each.Definition is not null && each.IsMet()) is { } goal)
            earned.AddRange(Claim(turn, operation, goal));
        var won = turn.Grant(stage.Fights.Last(fight => fight.Score <= score).Rewards, operation);
        call.TellRewards("ascend_results", [.. won, .. earned]);
        turn.BeginNextStage(operation);
    }

    /// <summary>A forced switch sends this past the queue, with neither commands nor a "content_id".</summary>
    private static void Resume(GameCall call)
    {
        var player = call.Turn.Player;
        var symbol = call.Form.Text("archetype_symbol");
        var operation = symbol == "default_content"
            ? player.Main
            : player.Operations.Find(each => each.Definition.Symbol == symbol || (symbol == AnyEvent && each != player.Main))
                ?? throw Refusal.NotFound($"You run no operation {Refusal.Quote(symbol)}.");

        call.SwitchTo(operation);
    }

    private static bool IsForced(GameCall call)
    {
        if (!call.Form.Flag("force"))
            return false;

        call.Turn.RequireCheats();
        return true;
    }

    /// <summary>Gives a goal's rewards, and puts up the next one of its slot.</summary>
    private static List<IssuedReward> Claim(Turn turn, Operation operation, Goal goal)
    {
        // In this order: the next goal does not count this one's reward, but its target reckons with a new agent.
        var rewards = turn.Grant(goal.Definition!.Rewards, operation);
        operation.ClaimedGoals.Add(goal.Definition.Symbol);
        turn.Activate(goal, operation);
        return rewards;
    }

    /// <summary>Empties the waiting milestone rewards.</summary>
    private static List<Reward> TakePending(Operation operation, IEnumerable<Generator> generators)
    {
        var rewards = new List<Reward>();
        foreach (var generator in generators)
        {
            rewards.AddRange(
                generator.PendingMilestones.Select(index => operation.Stage.MilestoneReward(generator.Room.Generator, index)));
            generator.PendingRewards = 0;
        }

        return Reward.Merge(rewards);
    }
}
