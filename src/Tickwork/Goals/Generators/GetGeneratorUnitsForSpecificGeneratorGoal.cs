/*
 * Tracks the units of one generator: activation takes over its present count, and later events add
 * to it.
 */
namespace Tickwork;

/// <summary>Bring one particular generator to a number of units.</summary>
public class GetGeneratorUnitsForSpecificGeneratorGoal(
    GetGeneratorUnitsForSpecificGeneratorGoalData data,
    IGoalSequenceSavedData slot,
    IDifficultyManager difficulty,
    IEventManager bus) : SingleGeneratorGoal<GetGeneratorUnitsForSpecificGeneratorGoalData>(data, slot, difficulty, bus)
{
    /// <summary>
    /// Null when the generator is missing, which leaves the saved progression alone.
    /// </summary>
    protected override double? Measure() => generator?.generatorSavedData.generatorUnit;

    protected override void StartListening()
    {
        ListenToGenerator<BuyGeneratorAction>(OnPostBuyGenerator);
        ListenToGenerator<IncrementGeneratorUnitAction>(OnPostIncrementGeneratorUnit);
    }

    protected virtual void OnPostBuyGenerator(BuyGeneratorAction action) =>
        IncreaseProgress(action.generator, action.generator.generatorSavedData.generatorUnit);

    protected virtual void OnPostIncrementGeneratorUnit(IncrementGeneratorUnitAction action) =>
        IncreaseProgress(action.generator, action.value);

    protected virtual void IncreaseProgress(IGenerator generator, int units) => AddProgress(units);
}
