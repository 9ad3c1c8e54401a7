/*
 * Holds the income per second to reach, as a double, unlike the records that count whole things.
 */
namespace Tickwork;

/// <summary>The record of a <see cref="ReachCashProductionGoal"/>.</summary>
public class ReachCashProductionGoalData : GoalDataBase
{
    public ReachCashProductionGoalData() { }

    /// <summary>
    /// Passes the amount on without a cast, so a target of 2.5 stays 2.5 in the copy.
    /// </summary>
    public ReachCashProductionGoalData(ReachCashProductionGoalData goalData)
        : this(FreshId.Next(), goalData.rewardId, goalData.amount) { }

    public ReachCashProductionGoalData(string id, string? rewardId, double targetAmount)
        : base(id, rewardId, targetAmount, "Invalid target amount for ReachCashProductionGoalData.") { }

    public override IGoal CreateGoal(IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus) =>
        new ReachCashProductionGoal(this, slot, difficulty, bus);
}
