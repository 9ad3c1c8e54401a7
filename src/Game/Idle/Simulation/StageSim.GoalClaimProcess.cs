using Game.Analytics;
using Game.Online.GameServer;
using Game.Rewards;
using Tickwork;

namespace Game.Idle;

public sealed partial class StageSim
{
    /// <summary>One claim, from the request to the showing of its rewards.</summary>
    private sealed class GoalClaimProcess(StageSim stage, IGoal goal, IRewardFlow flow, Action<Action>? waiter)
    {
        private readonly GrantedRewards _results = new();
        private bool _completed;

        public void Start()
        {
            stage._beingClaimed.Add(goal);
            if (waiter is null)
            {
                LockAndShowEarly();
                return;
            }

            flow.LockQuiet();
            waiter(OnAnimationReady);
        }

        public void OnGoalClaimResponse(Response response)
        {
            goal.Deactivate();
            _results.Read(response, "claim_goal_results", () =>
            {
                _completed = true;
                if (waiter is null)
                    Next();
                else
                    waiter(Next);
            });
        }

        public void OnError(Response response)
        {
            if (goal is BuySpecificGeneratorGoal { goalSequenceSavedData: Goal serverGoal } purchase)
            {
                EventBuilder.DesyncGoal(
                    serverGoal.progression, goal.targetProgression, serverGoal.ServerTargetProgression, serverGoal.id,
                    purchase.generator?.generatorData.id).Track();
            }

            _completed = true;
            flow.HandleErrorThenRestart(response);
        }

        public void Cancel()
        {
            _completed = true;
            stage._beingClaimed.Remove(goal);
            flow.Cancel();

            var cancelled = stage.actionManager.RequireEvent<GoalClaimCancelledEvent>();
            cancelled.goal = goal;
            stage.actionManager.QueueEvent(cancelled);
        }

        private void OnAnimationReady()
        {
            if (_completed)
                return;

            // The quiet lock makes way for one that shows that the game is waiting.
            flow.Unlock();
            LockAndShowEarly();
        }

        private void LockAndShowEarly()
        {
            flow.Lock();
            flow.ShowEarlyIfPossible();
        }

        private void Next()
        {
            var newGoal = stage.BaseClaimGoal(goal);
            flow.Show(_results.rewards, () => stage.OnGoalRewardsComplete(goal, newGoal));

            var claimed = stage.actionManager.RequireEvent<GoalClaimedEvent>();
            (claimed.goal, claimed.newGoal) = (goal, newGoal);
            stage.actionManager.QueueEvent(claimed);
        }
    }
}
