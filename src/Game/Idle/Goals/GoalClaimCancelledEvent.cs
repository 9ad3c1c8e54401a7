using Tickwork;

namespace Game.Idle;

/// <summary>A claim was dropped before it reached the server. The goal stays in its slot and can be claimed again.</summary>
public sealed class GoalClaimCancelledEvent : GoalEvent
{
    public override Type[] dispatchAs { get; } = [typeof(GoalClaimCancelledEvent)];
}
