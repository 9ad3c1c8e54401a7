/*
 * Here the amount means units per generator, not a number of generators; the goal takes that
 * number from the stage.
 */
namespace Tickwork;

/// <summary>The record of a <see cref="GetGeneratorUnitsForAllGeneratorsGoal"/>.</summary>
public class GetGeneratorUnitsForAllGeneratorsGoalData : GoalDataBase
{
    public GetGeneratorUnitsForAllGeneratorsGoalData() { }

    /// <summary>
    /// Goes through the checking constructor, so the copy has a new id and a whole amount, and a
    /// source amount below 1 throws.
    /// </summary>
    public GetGeneratorUnitsForAllGeneratorsGoalData(GetGeneratorUnitsForAllGeneratorsGoalData goalData)
        : this(FreshId.Next(), goalData.rewardId, (int)goalData.amount) { }

    public GetGeneratorUnitsForAllGeneratorsGoalData(string id, string? rewardId, int targetAmount)
        : base(id, rewardId, targetAmount, "Invalid target amount for GetGeneratorUnitsForAllGeneratorsGoal") { }

    public override IGoal CreateGoal(IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus) =>
        new GetGeneratorUnitsForAllGeneratorsGoal(this, slot, difficulty, bus);
}
