/*
 * Holds only a number of upgrades and a reward, since any currency will do.
 */
namespace Tickwork;

/// <summary>The record of an <see cref="UpgradeAnyCurrencyGoal"/>.</summary>
public class UpgradeAnyCurrencyGoalData : GoalDataBase
{
    public UpgradeAnyCurrencyGoalData() { }

    /// <summary>
    /// Goes through the constructor below, so a copied amount takes the same path as a new one.
    /// </summary>
    public UpgradeAnyCurrencyGoalData(UpgradeAnyCurrencyGoalData goalData)
        : this(FreshId.Next(), goalData.rewardId, goalData.amount) { }

    public UpgradeAnyCurrencyGoalData(string id, string? rewardId, double targetAmount)
        : base(id, rewardId, targetAmount, "Invalid target amount for goal.") { }

    public override IGoal CreateGoal(IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus) =>
        new UpgradeAnyCurrencyGoal(this, slot, difficulty, bus);
}
