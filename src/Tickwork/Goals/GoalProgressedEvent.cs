namespace Tickwork;

/// <summary>A goal was activated or has moved. It is complete when the percentage is 1.</summary>
public class GoalProgressedEvent : GoalEvent
{
    public override Type[] dispatchAs { get; } = [typeof(GoalProgressedEvent)];
    public double currentProgression { get; set; }
    public double targetProgression { get; set; }

    /// <summary>The progress from 0 to 1.</summary>
    public float progressionPercentage { get; set; }

    public override void OnReturnToPool()
    {
        base.OnReturnToPool();
        currentProgression = targetProgression = progressionPercentage = 0;
    }
}
