using Backend.GameServer.Rules;
using Backend.Http;

namespace Backend.GameServer.Cheats;

/// <summary>Cheats on one operation: its money, its stage and its timers.</summary>
internal static class OperationCheats
{
    /// <summary>Far beyond every price, and far below what a sum or the client's number format can hold.</summary>
    private const double MostCurrency = 1e200;

    /// <summary>Gives it as a grant that the client claims with a command: a balance may change in no other way.</summary>
    public static void GiveIdleCurrency(GameCall call)
    {
        if (call.Form.Amount("amount") is not (> 0 and <= MostCurrency and var amount))
            throw Refusal.Malformed("\"amount\" must be above 0 and at most 1e200.");

        call.Operation.Definition.GiveIdleCurrency(call.Turn, call.Operation, amount);
    }

    /// <summary>Has the reward of a milestone that was reached and claimed wait once more.</summary>
    public static void GiveMilestoneReward(GameCall call)
    {
        var generator = call.Operation.Generator(call.Form.Id("generator_id"));
        if (generator.PendingRewards >= generator.MilestonesReached)
            throw Refusal.Conflict("This generator has no claimed milestone whose reward could be given again.");
        generator.PendingRewards++;
    }

    /// <summary>
    /// Begins a stage anew, with the agents that the stages before it bring. With "rerun_stage" that is the stage, as a rerun by
    /// somebody who has come as far as "stage", or -1 for the end.
    /// </summary>
    public static void SetStage(GameCall call)
    {
        var (turn, operation) = (call.Turn, call.Operation);
        var stages = operation.Definition.Stages;
        var isRerun = call.Form.Optional("rerun_stage") is not null;
        var reached = call.Form.Integer("stage", isRerun ? -1 : 0, stages.Count - 1);
        var target = isRerun ? call.Form.Integer("rerun_stage", 0, stages.Count - 1) : reached;

        turn.BeginStage(operation, stages[0]);
        turn.SkipTo(operation, stages[target]);
        operation.Reruns = isRerun ? Math.Max(1, operation.Reruns) : 0;
        operation.HighestCompleted = Math.Max(target, reached < 0 ? stages.Count : reached);
        turn.MeasureGoals(operation);
    }

    public static void SetAdTime(GameCall call) => call.Operation.DirectAdReadyAt = CheatFeature.InSeconds(call);
}
