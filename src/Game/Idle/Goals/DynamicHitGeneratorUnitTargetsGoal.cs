using Tickwork;

namespace Game.Idle;

/// <summary>Reach some milestones. The client counts on from where the server has begun, and up to the server's target.</summary>
public sealed class DynamicHitGeneratorUnitTargetsGoal(
    DynamicHitGeneratorUnitTargetsGoalData data, IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus)
    : HitGeneratorUnitTargetsGoal(data, slot, difficulty, bus)
{
    public override double targetProgression => ((Goal)goalSequenceSavedData).ServerTargetProgression;
}

/// <summary>The record of a <see cref="DynamicHitGeneratorUnitTargetsGoal"/>.</summary>
public sealed class DynamicHitGeneratorUnitTargetsGoalData(string id, string? rewardId, int targetAmount)
    : HitGeneratorUnitTargetsGoalData(id, rewardId, targetAmount)
{
    public override IGoal CreateGoal(IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus) =>
        new DynamicHitGeneratorUnitTargetsGoal(this, slot, difficulty, bus);
}
