namespace Tickwork;

/// <summary>Adds running time to a timed boost, and starts it if it is off.</summary>
public class IncrementTimedBoostAction(ITimerService timerService) : IAction
{
    private float _maxDuration;

    public virtual Type[] dispatchAs { get; } = [typeof(IncrementTimedBoostAction)];
    public TimedBoost boost { get; private set; } = null!;
    public float duration { get; private set; }

    /// <summary>The boost's seconds from start to end, after the increment.</summary>
    public float totalDuration { get; private set; }

    public virtual void Load(TimedBoost boost, float duration, float maxDuration) =>
        (this.boost, this.duration, _maxDuration) = (boost, duration, maxDuration);

    public virtual void Do()
    {
        if (boost.timedBoostSavedData is not { } saved)
            return;

        // The cap is on the time left, while the record counts from the start.
        var elapsed = (float)(timerService.now - saved.startTime).TotalSeconds;
        saved.IncrementDuration(duration, _maxDuration + elapsed);
        totalDuration = saved.duration;

        if (!saved.isActive)
        {
            saved.SetStartTime(timerService.now);
            boost.Activate();
        }
        boost.RestartTimer();
    }

    public virtual void OnReturnToPool() => (boost, duration, _maxDuration, totalDuration) = (null!, 0, 0, 0);
}
