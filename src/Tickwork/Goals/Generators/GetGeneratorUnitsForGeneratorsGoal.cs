/*
 * Completes when enough generators have each reached the individual amount. For 10 units on 3
 * generators, a stage with units of 12, 10, 9 and 0 measures 2 out of 3, and the third generator
 * to reach 10 finishes it.
 */
namespace Tickwork;

/// <summary>Bring some generators, whichever the player likes, to a number of units.</summary>
public class GetGeneratorUnitsForGeneratorsGoal(
    GetGeneratorUnitsForGeneratorsGoalData data, IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus)
    : CountGeneratorsGoal<GetGeneratorUnitsForGeneratorsGoalData>(data, slot, difficulty, bus)
{
    public virtual double amount => WithDifficulty(data.individualAmount);

    /// <summary>
    /// Progression counts generators here, so the target is their number and not the units.
    /// </summary>
    public override double targetProgression => data.generatorAmount;

    public override void SetGenerators(IGenerator[] generators)
    {
        base.SetGenerators(generators);
        if (generators.Length < data.generatorAmount)
            ReportBadData("the generatorAmount from the goal data must be less or equal to the number of generators.");
    }

    protected override bool Qualifies(IGenerator generator) =>
        generator.generatorSavedData.generatorUnit >= data.individualAmount;

    protected override void StartListening()
    {
        ListenToTheRest<BuyGeneratorAction>(action => CountIfQualified(action.generator));
        // Both listeners of a generator are dropped together once it qualifies, so a purchase
        // followed by an increment counts it once.
        ListenToTheRest<IncrementGeneratorUnitAction>(OnPostIncrementGeneratorUnit);
    }

    protected virtual void OnPostIncrementGeneratorUnit(IncrementGeneratorUnitAction action) =>
        CountIfQualified(action.generator);
}
