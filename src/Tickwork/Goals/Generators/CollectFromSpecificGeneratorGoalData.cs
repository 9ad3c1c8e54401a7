/*
 * Holds which generator to collect from and how many cycles it takes.
 */
namespace Tickwork;

/// <summary>The record of a <see cref="CollectFromSpecificGeneratorGoal"/>.</summary>
public class CollectFromSpecificGeneratorGoalData : SingleGeneratorGoalData
{
    /// <summary>
    /// Skips the amount check and leaves the amount at 0, which the goal's constructor then reports
    /// through CheckAmount.
    /// </summary>
    public CollectFromSpecificGeneratorGoalData() { }

    /// <summary>
    /// The cast is needed for the int parameter and drops a fraction; a result of 0 or less throws.
    /// </summary>
    public CollectFromSpecificGeneratorGoalData(CollectFromSpecificGeneratorGoalData goalData)
        : this(FreshId.Next(), goalData.rewardId, (int)goalData.amount, goalData.generatorId) { }

    public CollectFromSpecificGeneratorGoalData(string id, string? rewardId, int targetAmount, string generatorId)
        : base(id, rewardId, generatorId, targetAmount, "Invalid target amount for CollectFromSpecificGeneratorGoal.") { }

    public override IGoal CreateGoal(IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus) =>
        new CollectFromSpecificGeneratorGoal(this, slot, difficulty, bus);
}
