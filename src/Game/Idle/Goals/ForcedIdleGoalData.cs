using Tickwork;

namespace Game.Idle;

/// <summary>The record of a <see cref="ForcedIdleGoal"/>; its amount is in seconds.</summary>
public class ForcedIdleGoalData : ServerAuthoritativeGoalData
{
    public ForcedIdleGoalData(string id, int targetAmount) : base(id, targetAmount)
    {
        if (targetAmount <= 0)
            throw new InvalidGoalDataException(this, "Invalid amount for ForcedIdleGoalData");
    }

    public ForcedIdleGoalData(ForcedIdleGoalData other) : this(Guid.NewGuid().ToString(), (int)other.amount) { }

    public override IGoal CreateGoal(IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus) =>
        new ForcedIdleGoal(this, (Goal)slot, difficulty, bus);
}
