using Tickwork;

namespace Game.Idle;

/// <summary>The record of a <see cref="ServerAuthoritativeGoal"/>.</summary>
public class ServerAuthoritativeGoalData(string id, int amount) : IGoalData
{
    public string id { get; } = id;

    public virtual double amount { get; } = amount;

    public string? rewardId => null;

    public float[]? difficultyIncrement => null;

    public bool isContentSpecific => false;

    public virtual IGoal CreateGoal(IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus) =>
        new ServerAuthoritativeGoal(this, (Goal)slot, difficulty, bus);
}
