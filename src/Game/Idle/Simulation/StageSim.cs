using Game.DevConsole;
using Game.Online.GameServer;
using Game.Social;
using Tickwork;

namespace Game.Idle;

/// <summary>A running stage whose goals are named, and whose claims are judged, by the server.</summary>
public sealed partial class StageSim(QZStageParameters parameters) : Stage(parameters)
{
    private readonly IDifficultyManager _difficultyManager = parameters.difficultyManager;

    // A claim names only the slot, so a second one for the same goal would be taken for a claim of its successor.
    private readonly HashSet<IGoal> _beingClaimed = [];

    private static IIdlePresenter Presenter => TickworkService.Current.Presenter;

    public override bool CanAscend() => GameCommands.godMode || base.CanAscend();

    public override void ClaimGoal(IGoal goal) => ClaimGoalFancy(goal, null);

    /// <param name="goal">One of the active goals.</param>
    /// <param name="waiter">
    /// Lets an animation set the pace. It is handed a continuation when the claim starts, and another when it has been answered.
    /// </param>
    /// <exception cref="InvalidOperationException">Another request is waiting for the command queue already.</exception>
    public void ClaimGoalFancy(IGoal goal, Action<Action>? waiter)
    {
        if (!activeGoals.Contains(goal) || _beingClaimed.Contains(goal) || !(goal.canClaim || GameCommands.goalGodMode))
            return;

        var serverGoal = (Goal)goal.goalSequenceSavedData;
        var request = NetMsg.Post("idle/claim_goal").Param("goal_id", serverGoal.id);
        if (!goal.canClaim)
            request.Param("force", true);

        var process = new GoalClaimProcess(this, goal, Presenter.CreateGoalFlow(serverGoal.rewards), waiter);
        IdleControllerQueue.Current.SendWhenReady(
            request, process.OnGoalClaimResponse, process.OnError, process.Cancel, ignoreCurrencyCheck: false);
        process.Start();
    }

    protected override void ActivateGoal(int slotIndex)
    {
        var serverGoal = (Goal?)stageSavedData.goalSequenceSavedData.ElementAtOrDefault(slotIndex);
        ReplaceGoal(slotIndex, serverGoal?.Archetype?.CreateData().CreateGoal(serverGoal, _difficultyManager, actionManager));
    }

    /// <summary>Puts up the goal that follows a claimed one, if there is one and the stage still runs.</summary>
    private IGoal? BaseClaimGoal(IGoal goal)
    {
        _beingClaimed.Remove(goal);
        var slotIndex = Array.IndexOf(activeGoals, goal);
        if (slotIndex < 0)
            return null;

        ActivateGoal(slotIndex);
        var newGoal = activeGoals[slotIndex];
        if (stageSavedData.GetNumberOfCompletedGoals() == stageData.numberOfGoalsRequired)
            AnnounceAscension();

        return newGoal;
    }

    private void OnGoalRewardsComplete(IGoal goal, IGoal? newGoal) =>
        Presenter.AfterGoal(this, () => TutorialEvents.Fire(
            "goal_claimed",
            ("goal_claimed", goal.goalData.id),
            ("new_goal", newGoal?.goalData.id),
            ("can_claim_next", (newGoal?.canClaim ?? false).ToString())));
}
