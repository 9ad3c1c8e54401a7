/*
 * Holds a currency id and the amount to earn, and is the base for the records of the upgradeable
 * and dynamic variants.
 */
namespace Tickwork;

/// <summary>The record of a <see cref="CollectCurrencyGoal"/>.</summary>
public class CollectCurrencyGoalData : SingleCurrencyGoalData
{
    public CollectCurrencyGoalData() { }

    public CollectCurrencyGoalData(CollectCurrencyGoalData goalData)
        : this(FreshId.Next(), goalData.rewardId, goalData.currencyId, goalData.amount) { }

    /// <summary>
    /// Derived records pass through here too, so they share this message.
    /// </summary>
    public CollectCurrencyGoalData(string id, string? rewardId, string currencyId, double targetAmount)
        : base(id, rewardId, currencyId, targetAmount, "Invalid target amount for CollectCurrencyGoalData.") { }

    public override IGoal CreateGoal(IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus) =>
        new CollectCurrencyGoal(this, slot, difficulty, bus);
}
