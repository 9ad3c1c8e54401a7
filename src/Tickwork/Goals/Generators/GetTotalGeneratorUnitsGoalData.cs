/*
 * Holds the number of units to own in total, and builds the goal that adds them up.
 */
namespace Tickwork;

/// <summary>The record of a <see cref="GetTotalGeneratorUnitsGoal"/>.</summary>
public class GetTotalGeneratorUnitsGoalData : GoalDataBase
{
    public GetTotalGeneratorUnitsGoalData() { }

    /// <summary>
    /// The copy is checked like a new record, so an empty source with its amount of 0 throws.
    /// </summary>
    public GetTotalGeneratorUnitsGoalData(GetTotalGeneratorUnitsGoalData goalData)
        : this(FreshId.Next(), goalData.rewardId, (int)goalData.amount) { }

    public GetTotalGeneratorUnitsGoalData(string id, string? rewardId, int targetAmount)
        : base(id, rewardId, targetAmount, "Invalid target amount for GetTotalGeneratorUnitsGoal.") { }

    public override IGoal CreateGoal(IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus) =>
        new GetTotalGeneratorUnitsGoal(this, slot, difficulty, bus);
}
