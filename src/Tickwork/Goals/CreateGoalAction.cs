namespace Tickwork;

/// <summary>Fixes the target of a goal that has come up for the first time, and activates it.</summary>
public class CreateGoalAction : IAction
{
    public virtual Type[] dispatchAs { get; } = [typeof(CreateGoalAction)];
    public virtual IGoal goal { get; protected set; } = null!;
    public virtual int index => goal.goalSequenceSavedData.slotIndex;

    public virtual void Load(IGoal goal) => this.goal = goal;

    public virtual void Do()
    {
        goal.goalSequenceSavedData.SetTargetProgression(goal.targetProgression);
        goal.Activate();
    }

    public virtual void OnReturnToPool() { }
}
