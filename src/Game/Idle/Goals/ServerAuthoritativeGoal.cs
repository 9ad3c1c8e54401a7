using Tickwork;

namespace Game.Idle;

/// <summary>A goal about something outside the simulation. It counts nothing and passes on what the server says.</summary>
public class ServerAuthoritativeGoal : IGoal
{
    public Action<IGoal>? onClaim;

    private readonly IDifficultyManager _difficultyManager;

    public ServerAuthoritativeGoal(
        ServerAuthoritativeGoalData goalData, Goal serverGoal, IDifficultyManager difficultyManager, IEventManager eventManager)
    {
        this.goalData = goalData;
        this.serverGoal = serverGoal;
        this.eventManager = eventManager;
        _difficultyManager = difficultyManager;

        // Assigned, not added: an earlier goal of this slot must not go on announcing its successor's progress.
        serverGoal.onProgress = OnProgressFromServer;
    }

    public IGoalData goalData { get; }

    public Goal serverGoal { get; }

    public IGoalSequenceSavedData goalSequenceSavedData => serverGoal;

    public double targetProgression => _difficultyManager.Get(goalData.difficultyIncrement, goalData.amount, 0);

    public float normalizedProgress => canClaim ? 1 : Math.Max(0, (float)(serverGoal.progression / targetProgression));

    public bool canClaim => serverGoal.progression >= targetProgression;

    protected IEventManager eventManager { get; }

    public void Claim() => onClaim?.Invoke(this);

    public virtual void Activate() { }

    public virtual void Deactivate() { }

    protected void OnProgressFromServer() => SendOnProgress(serverGoal.progression, targetProgression, normalizedProgress);

    protected void SendOnProgress(double current, double target, float normalized)
    {
        var progressed = eventManager.RequireEvent<GoalProgressedEvent>();
        progressed.goal = this;
        (progressed.currentProgression, progressed.targetProgression) = (current, target);
        progressed.progressionPercentage = normalized;
        eventManager.QueueEvent(progressed, this);
    }
}
