using Tickwork;

namespace Game.Idle;

/// <summary>The server has honoured a claim, and the slot has moved on.</summary>
public sealed class GoalClaimedEvent : GoalEvent
{
    public override Type[] dispatchAs { get; } = [typeof(GoalClaimedEvent)];

    /// <summary>Null when the slot has no goal left.</summary>
    public IGoal? newGoal { get; set; }

    public override void OnReturnToPool()
    {
        base.OnReturnToPool();
        newGoal = null;
    }
}
