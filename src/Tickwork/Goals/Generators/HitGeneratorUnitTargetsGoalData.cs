/*
 * Holds how many further milestones to hit; the goal may settle for fewer, but the record keeps
 * the full amount.
 */
namespace Tickwork;

/// <summary>The record of a <see cref="HitGeneratorUnitTargetsGoal"/>.</summary>
public class HitGeneratorUnitTargetsGoalData : GoalDataBase
{
    /// <summary>
    /// Bypasses the amount check, so the amount stays 0.
    /// </summary>
    public HitGeneratorUnitTargetsGoalData() { }

    public HitGeneratorUnitTargetsGoalData(HitGeneratorUnitTargetsGoalData goalData)
        : this(FreshId.Next(), goalData.rewardId, (int)goalData.amount) { }

    public HitGeneratorUnitTargetsGoalData(string id, string? rewardId, int targetAmount)
        : base(id, rewardId, targetAmount, "Invalid target amount for HitGeneratorUnitTargetsGoal.") { }

    public override IGoal CreateGoal(IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus) =>
        new HitGeneratorUnitTargetsGoal(this, slot, difficulty, bus);
}
