/*
 * Carries the id, reward and amount for a count of automated generators, and builds the goal that
 * plays it.
 */
namespace Tickwork;

/// <summary>The record of an <see cref="AutomateGeneratorsGoal"/>.</summary>
public class AutomateGeneratorsGoalData : GoalDataBase
{
    public AutomateGeneratorsGoalData() { }

    /// <summary>
    /// The copy gets a new id and passes the amount check again, so copying an empty record, whose
    /// amount is 0, throws.
    /// </summary>
    public AutomateGeneratorsGoalData(AutomateGeneratorsGoalData goalData)
        : this(FreshId.Next(), goalData.rewardId, (int)goalData.amount) { }

    public AutomateGeneratorsGoalData(string id, string? rewardId, int targetAmount)
        : base(id, rewardId, targetAmount, "Invalid amount for AutomateGeneratorsGoalData") { }

    public override IGoal CreateGoal(IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus) =>
        new AutomateGeneratorsGoal(this, slot, difficulty, bus);
}
