/*
 * Holds the rarity and amount to earn, and builds the goal that counts them.
 */
namespace Tickwork;

/// <summary>The record of a <see cref="CollectCurrenciesOfRarityGoal"/>.</summary>
public class CollectCurrenciesOfRarityGoalData : GoalDataBase
{
    public CollectCurrenciesOfRarityGoalData() { }

    /// <summary>
    /// The base holds the amount as a double, so it is cast back to the int that the constructor
    /// below takes.
    /// </summary>
    public CollectCurrenciesOfRarityGoalData(CollectCurrenciesOfRarityGoalData goalData)
        : this(FreshId.Next(), goalData.rewardId, goalData.rarityId, (int)goalData.amount) { }

    /// <summary>
    /// A null rarity is stored as an empty string, so rarityId is not null.
    /// </summary>
    public CollectCurrenciesOfRarityGoalData(string id, string? rewardId, string? rarityId, int targetAmount)
        : base(id, rewardId, targetAmount, "Invalid target amount for CollectCurrenciesOfRarityGoalData.") =>
        this.rarityId = rarityId ?? "";

    public string rarityId { get; } = "";

    public override IGoal CreateGoal(IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus) =>
        new CollectCurrenciesOfRarityGoal(this, slot, difficulty, bus);
}
