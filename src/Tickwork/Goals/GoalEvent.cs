namespace Tickwork;

/// <summary>An event about one goal, which is also its instance.</summary>
public abstract class GoalEvent : IEvent
{
    public abstract Type[] dispatchAs { get; }
    public IGoal goal { get; set; } = null!;

    public virtual void OnReturnToPool() => goal = null!;
}
