namespace Tickwork;

/// <summary>A boost that is extended step by step and switches itself off. Without timed records it is a plain one.</summary>
public class TimedBoost(
    IBoostData boostData, IBoostSavedData savedData, IModifierManager modifierManager, IActionManager actionManager)
    : Boost(boostData, savedData, modifierManager, actionManager), ITimerListener
{
    private ITimerService? _timerService;
    private uint _requestId;

    public virtual TimedBoostData? timedBoostData => boostData as TimedBoostData;
    public virtual TimedBoostSavedData? timedBoostSavedData => boostSavedData as TimedBoostSavedData;

    /// <summary>How much of the running time is used up, from 0 to 1.</summary>
    public virtual float progression { get; protected set; }

    public virtual void Load(ITimerService timerService)
    {
        _timerService = timerService;
        if (boostSavedData.isActive)
            RestartTimer();
    }

    public virtual void IncrementDuration()
    {
        if (timedBoostData is not { } data || timedBoostSavedData is null)
            return;

        var action = actionManager.RequireAction<IncrementTimedBoostAction>();
        action.Load(this, data.duration, data.maxDuration);
        actionManager.QueueAction(action, this);
    }

    public override void Deactivate()
    {
        base.Deactivate();
        _timerService?.Unsubscribe(_requestId);
    }

    public void UpdateProgression(float progression) => this.progression = progression;

    public void OnTimerEnded(ulong count, DateTime logicalFireTime)
    {
        progression = 1;
        Deactivate();
    }

    public void OnUnsubscribe() { }

    /// <summary>Called by the increment once it has run: until then a busy bus leaves the old times in the record.</summary>
    internal void RestartTimer()
    {
        if (_timerService is null || timedBoostSavedData is not { } saved)
            return;

        _timerService.Unsubscribe(_requestId);
        _timerService.Subscribe(this, saved.duration, saved.startTime, out _requestId, loop: false);
    }
}
