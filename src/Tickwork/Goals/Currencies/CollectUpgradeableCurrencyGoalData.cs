/*
 * Adds a switch to the collect record that widens the goal from one upgradeable currency to all of
 * them.
 */
namespace Tickwork;

/// <summary>The record of a <see cref="CollectUpgradeableCurrencyGoal"/>.</summary>
public class CollectUpgradeableCurrencyGoalData : CollectCurrencyGoalData
{
    public CollectUpgradeableCurrencyGoalData() { }

    public CollectUpgradeableCurrencyGoalData(CollectUpgradeableCurrencyGoalData goalData)
        : this(FreshId.Next(), goalData.rewardId, goalData.currencyId, goalData.amount, goalData.any) { }

    /// <summary>
    /// The id lands in the inherited currencyId, but the goal compares it with upgradeableId. With
    /// any set, it does not decide what counts.
    /// </summary>
    public CollectUpgradeableCurrencyGoalData(
        string id, string? rewardId, string upgradeableCurrencyId, double targetAmount, bool any)
        : base(id, rewardId, upgradeableCurrencyId, targetAmount) => this.any = any;

    /// <summary>Whether every upgradeable currency counts, and not only the one named.</summary>
    public virtual bool any { get; }

    /// <summary>
    /// Without this override the record would build the plain goal, which ignores spending.
    /// </summary>
    public override IGoal CreateGoal(IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus) =>
        new CollectUpgradeableCurrencyGoal(this, slot, difficulty, bus);
}
