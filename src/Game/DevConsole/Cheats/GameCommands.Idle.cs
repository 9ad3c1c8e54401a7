/*
 * Acts on the running simulation, partly on this device alone and partly through the server. The
 * DESYNC and GENERATOR commands work on the local simulation, and DESYNC does so on purpose in
 * ways that the server should not agree with. Setting the stage and forcing a unit target reward
 * are requests, and their callbacks finish the work: a changed stage tears the services down, and
 * a forced reward refreshes the displays. Goals are reached through ActiveGoals, and ProgressOf
 * builds the event that tells listeners about them.
 */
using Game.Idle;
using Game.Online.GameServer;
using Game.Rewards;
using Tickwork;

namespace Game.DevConsole;

// Cheats on the running simulation: its stage, goals and generators.
public sealed partial class GameCommands
{
    /// <summary>
    /// Makes a new list at each use, empty when there is no current stage. A loop over it is not
    /// disturbed if a listener changes the stage's own goals meanwhile.
    /// </summary>
    private static List<IGoal> ActiveGoals => [.. Simulation.CurrentStage?.activeGoals.OfType<IGoal>() ?? []];

    private static string GodMode(string[] args)
    {
        // The flag is flipped before the restart and is static, so the game comes up again in the
        // new mode.
        godMode = !godMode;
        Restart();
        return $"GOD MODE: {godMode}";
    }

    private static string GoalGod(string[] args)
    {
        goalGodMode = !goalGodMode;
        // No goal advances here. Sending each goal its present numbers again makes listeners look
        // at it once more, now that the mode has changed.
        foreach (var goal in ActiveGoals)
            Simulation.Events.DispatchEventImmediate(ProgressOf(goal, goal.targetProgression, goal.normalizedProgress), goal);
        return $"GOAL GOD MODE: {goalGodMode}";
    }

    /// <summary>
    /// The current progression is read from the goal's saved data at the time of the call, so a
    /// caller that changes it must do so first. Target and percentage come from the caller, because
    /// DesyncGoal reports a completed goal and GoalGod an unchanged one.
    /// </summary>
    private static GoalProgressedEvent ProgressOf(IGoal goal, double target, float percentage)
    {
        var progressed = Simulation.Events.RequireEvent<GoalProgressedEvent>();
        progressed.goal = goal;
        progressed.currentProgression = goal.goalSequenceSavedData.progression;
        progressed.targetProgression = target;
        progressed.progressionPercentage = percentage;
        return progressed;
    }

    private static string CorrugatedCardboard(string[] args)
    {
        // The namespace is spelled out because the bare name would mean this method and not the
        // class.
        DevConsole.CorrugatedCardboard.Start();
        return "doing most of the stuff...";
    }

    private static string AutoClaim(string[] args)
    {
        AutoGoalClaim.Start();
        return "auto goal claiming on";
    }

    private static string DesyncCommand(string[] args) => args switch
    {
        [] or ["coins", ..] => DesyncCoins(),
        ["collect" or "collecta", ..] => DesyncCollect(automated: args[0] == "collecta"),
        ["goal" or "goals", ..] => DesyncGoal(),
        _ => Help("DESYNC"),
    };

    private static string DesyncCoins()
    {
        // An amount of 5000 gives 5000 extra coins, while 100 or less gives 1e8 instead.
        var extra = Operation.amount > 100 ? Operation.amount : 1e8;
        Simulation.CurrencyManager.AddCurrencyAmount(Idle.Content.CurrencyId, extra);
        return FormattableString.Invariant($"Giving {extra} extra coins. The currency check should fail on the next sync");
    }

    private static string DesyncCollect(bool automated)
    {
        // The collect goes straight into the controller queue under an id of -1, past the
        // generators and their own checks.
        Simulation.ControllerQueue.OnCollectGenerator(
            generatorId: -1, count: 10, payout: 100, Time.UtcNow, automated, unit: 0, per_collect_payout: 0);
        return "Collected on a invalid generator, desync incoming...";
    }

    private static string DesyncGoal()
    {
        var goals = ActiveGoals;
        foreach (var goal in goals)
        {
            var slot = goal.goalSequenceSavedData;
            // Progression is set before the event is built. ProgressOf then finds current and
            // target equal, which agrees with the percentage of 1.
            slot.SetProgression(slot.dynamicTargetProgression);
            Simulation.Events.QueueEvent(ProgressOf(goal, slot.progression, percentage: 1), goal);
        }
        return $"{goals.Count} goals were artifically completed, claim at your risk!";
    }

    private static string BoostCommand(string[] args)
    {
        // The default is 10 seconds. Both ends of the range are allowed: with a maximum of 60, 0
        // and 60 pass while -1 and 61 are refused.
        var seconds = args is [var word, ..] ? word.ToInt() : 10;
        if (LoadedOperation?.boostAd is { } boost)
        {
            if (seconds < 0 || seconds > boost.maxSeconds)
                return $"A boost lasts at most {boost.maxSeconds} seconds.";
            boost.ForceBoost(seconds);
        }
        return $"setting boost for {seconds} seconds";
    }

    private static string OpenReentryPanel(string[] args)
    {
        Log.Warning("OpenReentryPanel");
        Simulation.HandleResume(wasRealResume: false, force: true);
        return "reenter panel opened!";
    }

    /// <summary>
    /// A verb without an id gets its own reminder. The other arms hand Operate a test and an action
    /// that belong together, so a new verb needs both.
    /// </summary>
    private string GeneratorOp(string[] args) => args switch
    {
        [] => Help("GENERATOR"),
        ["list", ..] => GeneratorOpList(),
        [("purchase" or "collect" or "automate") and var verb] => $"Must specify generator ID: generator <{verb}> <id>.",
        ["purchase", var id, ..] => Operate(id, "Purchased", generator => generator.CanBuy(), generator => generator.Buy()),
        ["collect", var id, ..] =>
            Operate(id, "Collected", generator => generator.CanCollect(), generator => generator.Collect(1)),
        ["automate", var id, ..] =>
            Operate(id, "Automated", generator => generator.CanAutomate(), generator => generator.Automate()),
        [var word, ..] => $"Unknown generator command: ${word}.",
    };

    private string GeneratorOpList()
    {
        // Prints the generator's id, which is what the other verbs expect, and not its position in
        // the array.
        foreach (var each in Operation.Generators)
            Print($"{each.id}. {each.Archetype?.full_resource_symbol} state: {each.CurrentState}, unit: {each.Units}");
        return "";
    }

    private static Idle.Generator? FindGenerator(long id) => Array.Find(Operation.Generators, generator => generator.id == id);

    /// <summary>Does what a tap would, so the server hears of it as usual.</summary>
    private static string Operate(string id, string done, Func<IGenerator, bool> isPossible, Action<IGenerator> act)
    {
        // The typed id finds a generator of the server's content, and its archetype's TickworkId
        // then finds the one in the simulation that can act. If either is missing, or there is no
        // current stage, the answer is the same.
        if (FindGenerator(id.ToId())?.Archetype is not { } archetype
            || Simulation.CurrentStage?.GetGenerator(archetype.TickworkId) is not { } generator)
            return $"There is no generator {id}. GENERATOR list shows them.";
        // Asked first, so that the answer below never reports an action that the generator would
        // not allow.
        if (!isPossible(generator))
            return $"Generator {archetype.full_resource_symbol} cannot be {done.ToLowerInvariant()} at this time.";

        act(generator);
        return $"{done} Generator {archetype.full_resource_symbol}.";
    }

    /// <summary>
    /// Words that no earlier arm knows end in a claim, so a new subcommand must stand above the
    /// last arm.
    /// </summary>
    private string UnitTargetRewards(string[] args) => args switch
    {
        [] or ["info", ..] => $"Pending rewards: {Operation.PendingUnitTargetRewards}",
        ["force" or "f"] => ForceUnitTargetReward(0),
        ["force" or "f", var index, ..] => ForceUnitTargetReward(index.ToInt()),
        _ => ClaimUnitTargetRewards(),
    };

    private string ForceUnitTargetReward(int index)
    {
        // Held in a local because Operation is looked up afresh at each use. The callback then
        // updates the content that the request was about, even if another is loaded by then.
        var operation = Operation;
        // The index is a position in the array, counted from 0, unlike the ids of the GENERATOR
        // command.
        if (operation.Generators.ElementAtOrDefault(index) is not { } generator)
            return Help("UTR");

        StandardGet("give_unit_target_reward", Count)
            .Param("content_id", operation.id).Param("generator_id", generator.id).Send();
        return "forcing unit target rewards...";

        void Count(Response response)
        {
            Print("Forced some rewards!");

            // The reply has brought the new count already. This only tells the displays.
            operation.IncrementPendingRewards(generator.id, 0);
        }
    }

    private static string ClaimUnitTargetRewards()
    {
        if (Operation.PendingUnitTargetRewards == 0)
            return "There are no rewards to claim.";

        // The flow is made before the request because each of its outcomes is handed to it: the
        // rewards to show, an error, or a cancellation.
        var flow = RewardFlow.Create();
        UnitTargetController.ClaimRewards(
            Operation, generatorId: 0, claimed => flow.Show(claimed.rewards, null), flow.HandleErrorThenRestart, flow.Cancel);
        flow.Lock();
        return "claiming unit target rewards";
    }

    private string SetOperation(string[] args)
    {
        // Exactly one word is accepted, and it must be a number. The server counts stages from 0,
        // so OP 3 sends stage 2.
        if (args is not [{ AsInt: { } number }])
            return Help("OP");

        Send(OperationCheat("set_stage").Param("stage", number - 1), RestartInNewStage);
        return $"Requested operation {number}";
    }

    private string SetRerun(string[] args)
    {
        if (args is not [var word, .. var rest])
            return Help("RERUN");

        var (number, from) = (word.ToInt(), rest.FirstOrDefault());
        // The subtraction binds tighter than the fallback. RERUN 3 10 sends rerun_stage 2 and
        // stage 9, and RERUN 3 sends stage -1 because no second word was given.
        var reached = from?.ToInt() - 1 ?? -1;
        Send(OperationCheat("set_stage").Param("rerun_stage", number - 1).Param("stage", reached), RestartInNewStage);
        return $"Rerunning stage {number} (as from op {from ?? "end"})";
    }

    /// <summary>Sends nothing first: the server would refuse the commands of the stage that it has left.</summary>
    private void RestartInNewStage(Response response)
    {
        // Reports success and releases a waiting script before the services go.
        StandardSuccess(response);
        ServiceManager.OnTeardown();
    }
}
