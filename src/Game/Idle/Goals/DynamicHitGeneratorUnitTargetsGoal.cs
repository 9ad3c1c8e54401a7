using Tickwork;

namespace Game.Idle;

/// <summary>Reach some milestones. The client counts, but the server has set the target from those that were left.</summary>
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
