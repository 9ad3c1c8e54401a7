using System.Collections;
using Game.Idle;
using Tickwork;

namespace Game.DevConsole;

/// <summary>Claims every goal as it is completed, until the game restarts.</summary>
public static class AutoGoalClaim
{
    public static void Start()
    {
        var bus = TickworkService.Current.Events;
        bus.UnsubscribeEventListener<GoalProgressedEvent>(OnGoalProgress);
        bus.SubscribeEventListener<GoalProgressedEvent>(OnGoalProgress);
    }

    public static void OnGoalProgress(GoalProgressedEvent progressed)
    {
        if (progressed is { progressionPercentage: >= 1, goal: { } goal })
            ServiceManager.Resolve<CoroutineService>().StartRoutine(Claim(goal));
    }

    /// <summary>
    /// Not inside the event: the action that has completed the goal is not recorded yet. And not beside another request, since
    /// the queue has room for only one to wait.
    /// </summary>
    private static IEnumerator Claim(IGoal goal)
    {
        do
            yield return null;
        while (!IdleControllerQueue.Current.IsSlotFree);

        TickworkService.Current.CurrentStage?.ClaimGoal(goal);
    }
}
