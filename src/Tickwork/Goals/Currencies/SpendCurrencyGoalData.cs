/*
 * Holds a currency id and the amount to spend, and builds the goal that counts it.
 */
namespace Tickwork;

/// <summary>The record of a <see cref="SpendCurrencyGoal"/>.</summary>
public class SpendCurrencyGoalData : SingleCurrencyGoalData
{
    public SpendCurrencyGoalData() { }

    /// <summary>
    /// Keeps the currency, amount and reward, but takes its id from FreshId.
    /// </summary>
    public SpendCurrencyGoalData(SpendCurrencyGoalData goalData)
        : this(FreshId.Next(), goalData.rewardId, goalData.currencyId, goalData.amount) { }

    public SpendCurrencyGoalData(string id, string? rewardId, string currencyId, double targetAmount)
        : base(id, rewardId, currencyId, targetAmount, "Invalid target amount for goal.") { }

    public override IGoal CreateGoal(IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus) =>
        new SpendCurrencyGoal(this, slot, difficulty, bus);
}
