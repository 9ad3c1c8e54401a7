/*
 * Names the one generator to buy, with a fixed amount of 1 in place of a checked one.
 */
namespace Tickwork;

/// <summary>The record of a <see cref="BuySpecificGeneratorGoal"/>.</summary>
public class BuySpecificGeneratorGoalData : SingleGeneratorGoalData
{
    public BuySpecificGeneratorGoalData() { }

    /// <summary>
    /// Only the reward and the generator id are handed on; the id is new, so that the copy and its
    /// source can be told apart.
    /// </summary>
    public BuySpecificGeneratorGoalData(BuySpecificGeneratorGoalData goalData)
        : this(FreshId.Next(), goalData.rewardId, goalData.generatorId) { }

    public BuySpecificGeneratorGoalData(string id, string? rewardId, string generatorId)
        : base(id, rewardId, generatorId) { }

    public override double amount => 1;

    public override IGoal CreateGoal(IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus) =>
        new BuySpecificGeneratorGoal(this, slot, difficulty, bus);
}
