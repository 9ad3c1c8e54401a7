/*
 * Tracks the sum of units over the generators: activation measures it, and later purchases and
 * increments add to it.
 */
namespace Tickwork;

/// <summary>Own a number of units, over all generators.</summary>
public class GetTotalGeneratorUnitsGoal(
    GetTotalGeneratorUnitsGoalData data, IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus)
    : AllGeneratorsGoal<GetTotalGeneratorUnitsGoalData>(data, slot, difficulty, bus)
{
    public override void SetGenerators(IGenerator[] generators)
    {
        base.SetGenerators(generators);
        CheckForGenerators();
    }

    /// <summary>
    /// Sum over int is checked, so a total above int.MaxValue throws instead of wrapping round.
    /// </summary>
    protected override double? Measure() => generators.Sum(generator => generator.generatorSavedData.generatorUnit);

    protected override void StartListening()
    {
        // No instance is passed, so the listeners are not tied to single generators and stay until
        // the goal completes or is deactivated.
        Listen<BuyGeneratorAction>(OnPostBuyGenerator);
        Listen<IncrementGeneratorUnitAction>(OnPostIncrementGeneratorUnit);
    }

    protected virtual void OnPostBuyGenerator(BuyGeneratorAction action) =>
        IncreaseProgress(action.generator.generatorSavedData.generatorUnit);

    protected virtual void OnPostIncrementGeneratorUnit(IncrementGeneratorUnitAction action) => IncreaseProgress(action.value);

    protected virtual void IncreaseProgress(int units) => AddProgress(units);
}
