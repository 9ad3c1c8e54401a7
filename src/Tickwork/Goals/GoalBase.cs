namespace Tickwork;

/// <summary>
/// The life of every goal: on activation it measures what is there already, listens for the rest, and stops listening
/// when it is complete. A goal type says what it measures, what it listens to and how much each thing heard counts.
/// </summary>
public abstract class GoalBase<TData>(
    TData data, IGoalSequenceSavedData slot, IDifficultyManager difficultyManager, IEventManager eventManager) : IGoal
    where TData : IGoalData
{
    private readonly List<(object? Instance, Action Unsubscribe)> _listeners = [];

    public virtual IGoalData goalData => data;
    public virtual IGoalSequenceSavedData goalSequenceSavedData => slot;
    public virtual double targetProgression => WithDifficulty(data.amount);
    public virtual bool canClaim => slot.progression >= targetProgression;

    public virtual float normalizedProgress
    {
        get
        {
            // Single precision would round the last few of a billion up to 1, and the goal would stop short of its target.
            var target = targetProgression;
            return slot.progression >= target ? 1 : Math.Clamp((float)(slot.progression / target), 0, MathF.BitDecrement(1));
        }
    }

    protected TData data { get; } = data;
    protected bool isComplete => normalizedProgress >= 1;

    public virtual void Activate()
    {
        if (Measure() is { } progression)
            slot.SetProgression(progression);
        if (!isComplete)
            StartListening();
        AnnounceProgress();
    }

    public virtual void Deactivate() => StopListening();

    public virtual void Claim() { }

    /// <summary>The progress that the present state is worth; null for a goal that only counts while it is active.</summary>
    protected virtual double? Measure() => null;

    /// <summary>Calls <see cref="Listen"/> for everything that counts.</summary>
    protected abstract void StartListening();

    protected void Listen<T>(EventHandler<T> listener, object? instance = null) where T : class, IEvent
    {
        eventManager.SubscribeEventListener(listener, instance);
        _listeners.Add((instance, () => eventManager.UnsubscribeEventListener(listener, instance)));
    }

    /// <summary>Stops listening to one instance, or to everything.</summary>
    protected void StopListening(object? instance = null)
    {
        for (var i = _listeners.Count - 1; i >= 0; i--)
        {
            if (instance is not null && _listeners[i].Instance != instance)
                continue;

            _listeners[i].Unsubscribe();
            _listeners.RemoveAt(i);
        }
    }

    protected void AddProgress(double value)
    {
        slot.Progress(value);
        if (isComplete)
            StopListening();
        AnnounceProgress();
    }

    protected void AnnounceProgress() => SendOnProgress(slot.progression, targetProgression, normalizedProgress);

    protected virtual void SendOnProgress(double currentProgression, double targetProgression, float normalizedProgression)
    {
        var progressed = eventManager.RequireEvent<GoalProgressedEvent>();
        progressed.goal = this;
        progressed.currentProgression = currentProgression;
        progressed.targetProgression = targetProgression;
        progressed.progressionPercentage = normalizedProgression;
        eventManager.QueueEvent(progressed, this);
    }

    protected double WithDifficulty(double amount, double cap = 0) =>
        difficultyManager.Get(data.difficultyIncrement, amount, cap);

    protected void ReportBadData(string message) => eventManager.Report(this, new InvalidGoalDataException(this, message));

    protected void CheckAmount()
    {
        if (data.amount <= 0)
            ReportBadData("the amount from the goal data must be greater than 0");
    }
}
