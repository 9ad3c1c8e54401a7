/*
 * Holds the generator and the number of units it has to reach, and builds the goal from them.
 */
namespace Tickwork;

/// <summary>The record of a <see cref="GetGeneratorUnitsForSpecificGeneratorGoal"/>.</summary>
public class GetGeneratorUnitsForSpecificGeneratorGoalData : SingleGeneratorGoalData
{
    public GetGeneratorUnitsForSpecificGeneratorGoalData() { }

    public GetGeneratorUnitsForSpecificGeneratorGoalData(GetGeneratorUnitsForSpecificGeneratorGoalData goalData)
        : this(FreshId.Next(), goalData.rewardId, (int)goalData.amount, goalData.generatorId) { }

    /// <summary>
    /// Mind the order: the base takes the generator id before the amount. An amount of 0 or less
    /// throws there, so a record built this way has a positive target.
    /// </summary>
    public GetGeneratorUnitsForSpecificGeneratorGoalData(string id, string? rewardId, int targetAmount, string generatorId)
        : base(id, rewardId, generatorId, targetAmount,
            "Invalid target amount for GetGeneratorUnitsForSpecificGeneratorGoal.")
    { }

    public override IGoal CreateGoal(IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus) =>
        new GetGeneratorUnitsForSpecificGeneratorGoal(this, slot, difficulty, bus);
}
