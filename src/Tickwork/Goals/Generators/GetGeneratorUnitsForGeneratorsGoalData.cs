/*
 * Holds two numbers, the units that each generator needs and how many generators need them, and
 * checks both when it is built.
 */
namespace Tickwork;

/// <summary>The record of a <see cref="GetGeneratorUnitsForGeneratorsGoal"/>.</summary>
public class GetGeneratorUnitsForGeneratorsGoalData : GoalDataBase
{
    public GetGeneratorUnitsForGeneratorsGoalData() { }

    public GetGeneratorUnitsForGeneratorsGoalData(GetGeneratorUnitsForGeneratorsGoalData goalData)
        : this(FreshId.Next(), goalData.rewardId, goalData.individualAmount, goalData.generatorAmount) { }

    public GetGeneratorUnitsForGeneratorsGoalData(string id, string? rewardId, int individualAmount, int generatorAmount)
        : base(id, rewardId, Math.Min(individualAmount, generatorAmount),
            "Invalid target amount for GetGeneratorUnitsForGeneratorsGoal") =>
        (this.individualAmount, this.generatorAmount) = (individualAmount, generatorAmount);

    /// <summary>The units that each generator needs.</summary>
    public virtual int individualAmount { get; }

    /// <summary>How many generators need them.</summary>
    public virtual int generatorAmount { get; }

    /// <summary>
    /// Hides the smaller number that the base constructor stored: for 10 units on 3 generators the
    /// base holds 3, but this reads 10.
    /// </summary>
    public override double amount => individualAmount;

    public override IGoal CreateGoal(IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus) =>
        new GetGeneratorUnitsForGeneratorsGoal(this, slot, difficulty, bus);
}
