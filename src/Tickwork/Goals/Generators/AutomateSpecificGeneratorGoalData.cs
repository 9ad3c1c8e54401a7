/*
 * Names the one generator to automate; callers pass no amount, because it is fixed.
 */
namespace Tickwork;

/// <summary>The record of an <see cref="AutomateSpecificGeneratorGoal"/>.</summary>
public class AutomateSpecificGeneratorGoalData : SingleGeneratorGoalData
{
    public AutomateSpecificGeneratorGoalData() { }

    public AutomateSpecificGeneratorGoalData(AutomateSpecificGeneratorGoalData goalData)
        : this(FreshId.Next(), goalData.rewardId, goalData.generatorId) { }

    public AutomateSpecificGeneratorGoalData(string id, string? rewardId, string generatorId)
        : base(id, rewardId, generatorId) { }

    /// <summary>
    /// Needed because the base constructor used here stores no amount, which would otherwise read
    /// as 0. The goal's single step of 1 is measured against this value.
    /// </summary>
    public override double amount => 1;

    public override IGoal CreateGoal(IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus) =>
        new AutomateSpecificGeneratorGoal(this, slot, difficulty, bus);
}
