/*
 * Adds a length of time to the collect record, which the goal multiplies by the production rate to
 * get its target.
 */
namespace Tickwork;

/// <summary>The record of a <see cref="DynamicCollectCurrencyGoal"/>.</summary>
public class DynamicCollectCurrencyGoalData : CollectCurrencyGoalData
{
    /// <summary>
    /// Skips the check below and leaves the seconds at 0, a value that the goal's own constructor
    /// tests for.
    /// </summary>
    public DynamicCollectCurrencyGoalData() { }

    public DynamicCollectCurrencyGoalData(DynamicCollectCurrencyGoalData goalData)
        : this(goalData.id, goalData.rewardId, goalData.currencyId, goalData.amount, goalData.secondsUntilComplete) { }

    public DynamicCollectCurrencyGoalData(
        string id, string? rewardId, string currencyId, double targetAmount, double secondsUntilComplete)
        : base(id, rewardId, currencyId, targetAmount)
    {
        // Set before the check, so the record that the exception carries already shows the bad
        // value.
        this.secondsUntilComplete = secondsUntilComplete;
        if (secondsUntilComplete <= 0)
            throw new InvalidGoalDataException(this, "Invalid secondsUntilComplete for DynamicCollectCurrencyGoalData.");
    }

    public virtual double secondsUntilComplete { get; }

    public override IGoal CreateGoal(IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus) =>
        new DynamicCollectCurrencyGoal(this, slot, difficulty, bus);
}
