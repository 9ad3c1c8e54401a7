/*
 * Counts how many generators have reached the required units, with the number of generators as the
 * target. Of 4 generators that need 25 units, three at 25 or more give a progression of 3 out of
 * 4.
 */
namespace Tickwork;

/// <summary>Bring every generator to a number of units.</summary>
public class GetGeneratorUnitsForAllGeneratorsGoal(
    GetGeneratorUnitsForAllGeneratorsGoalData data,
    IGoalSequenceSavedData slot,
    IDifficultyManager difficulty,
    IEventManager bus) : CountGeneratorsGoal<GetGeneratorUnitsForAllGeneratorsGoalData>(data, slot, difficulty, bus)
{
    /// <summary>The units that each generator needs.</summary>
    public virtual double amount => WithDifficulty(data.amount);

    /// <summary>
    /// Depends on the generators, so SetGenerators has to come before anything that reads the
    /// target or the progress.
    /// </summary>
    public override double targetProgression => generators.Length;

    public override void SetGenerators(IGenerator[] generators)
    {
        base.SetGenerators(generators);
        CheckForGenerators();
    }

    protected override bool Qualifies(IGenerator generator) => generator.generatorSavedData.generatorUnit >= amount;

    protected override void StartListening()
    {
        // A purchase can bring units with it, so it is checked as well as increments.
        ListenToTheRest<BuyGeneratorAction>(action => CountIfQualified(action.generator));
        ListenToTheRest<IncrementGeneratorUnitAction>(OnPostIncrementGeneratorUnit);
    }

    protected virtual void OnPostIncrementGeneratorUnit(IncrementGeneratorUnitAction action) =>
        CountIfQualified(action.generator);
}
