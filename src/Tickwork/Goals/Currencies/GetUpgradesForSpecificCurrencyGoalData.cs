/*
 * Names a currency and the level to bring it to, and builds the goal for it.
 */
namespace Tickwork;

/// <summary>The record of a <see cref="GetUpgradesForSpecificCurrencyGoal"/>.</summary>
public class GetUpgradesForSpecificCurrencyGoalData : SingleCurrencyGoalData
{
    public GetUpgradesForSpecificCurrencyGoalData() { }

    public GetUpgradesForSpecificCurrencyGoalData(GetUpgradesForSpecificCurrencyGoalData goalData)
        : this(FreshId.Next(), goalData.rewardId, goalData.currencyId, goalData.amount) { }

    /// <summary>
    /// The amount is a level to reach, not a number of upgrades to make, so the goal compares it
    /// with the currency's maxLevel.
    /// </summary>
    public GetUpgradesForSpecificCurrencyGoalData(string id, string? rewardId, string currencyId, double targetAmount)
        : base(id, rewardId, currencyId, targetAmount, "Invalid target amount for goal.") { }

    public override IGoal CreateGoal(IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus) =>
        new GetUpgradesForSpecificCurrencyGoal(this, slot, difficulty, bus);
}
