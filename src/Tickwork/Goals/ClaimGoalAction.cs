/*
 * Grants the reward of the goal given to Load, then claims the slot and the goal. Load has to come
 * before Do or index, since both read the goal.
 */
namespace Tickwork;

/// <summary>Hands on a goal's reward and moves its slot on.</summary>
public class ClaimGoalAction(IRewardManager rewardManager, ICurrencyManager currencyManager)
    : GrantRewardAction(rewardManager, currencyManager)
{
    public override Type[] dispatchAs { get; } = [typeof(ClaimGoalAction)];
    public virtual IGoal goal { get; protected set; } = null!;
    public virtual int index => goal.goalSequenceSavedData.slotIndex;

    public virtual void Load(IGoal goal) => this.goal = goal;

    public override void Do()
    {
        GrantRewards(goal.goalData.rewardId, Random.Next());
        goal.goalSequenceSavedData.Claim();
        goal.Claim();
    }

    public override void OnReturnToPool()
    {
        base.OnReturnToPool();
        // Lets go of the goal, so a pooled action does not keep it alive.
        goal = null!;
    }
}
