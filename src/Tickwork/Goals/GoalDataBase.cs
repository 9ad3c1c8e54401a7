namespace Tickwork;

/// <summary>What the records of all goal types have in common.</summary>
public abstract class GoalDataBase : IGoalData
{
    /// <summary>An empty record.</summary>
    protected GoalDataBase() { }

    /// <summary>A record that has no amount to check.</summary>
    protected GoalDataBase(string id, string? rewardId) => (this.id, this.rewardId) = (id, rewardId);

    /// <exception cref="InvalidGoalDataException">The amount is not above 0.</exception>
    protected GoalDataBase(string id, string? rewardId, double amount, string messageIfInvalid)
    {
        if (amount <= 0)
            throw new InvalidGoalDataException(this, messageIfInvalid);
        (this.id, this.rewardId, this.amount) = (id, rewardId, amount);
    }

    public virtual string id { get; } = "";
    public virtual double amount { get; }
    public virtual string? rewardId { get; }
    public virtual float[]? difficultyIncrement { get; init; }
    public virtual bool isContentSpecific => false;

    public abstract IGoal CreateGoal(
        IGoalSequenceSavedData goalSequenceSavedData, IDifficultyManager difficultyManager, IEventManager eventManager);
}
