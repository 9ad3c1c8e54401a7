/*
 * Counts the automated generators of the stage towards the amount in the goal's record. Activation
 * counts those that are automated already; each of the others is listened to until its automate
 * event adds 1.
 */
namespace Tickwork;

/// <summary>Automate a number of generators.</summary>
public class AutomateGeneratorsGoal : CountGeneratorsGoal<AutomateGeneratorsGoalData>
{
    public AutomateGeneratorsGoal(
        AutomateGeneratorsGoalData data, IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus)
        : base(data, slot, difficulty, bus) => CheckAmount();

    public override void SetGenerators(IGenerator[] generators)
    {
        base.SetGenerators(generators);
        // The cast cuts off a fraction, so 3 generators are enough for an amount of 3.9.
        if (generators.Length < (int)data.amount)
            ReportBadData("the amount from the goal data must be less or equal to the number of generators. ");
    }

    protected override bool Qualifies(IGenerator generator) => generator.generatorSavedData.isAutomated;

    protected override void StartListening() => ListenToTheRest<AutomateGeneratorAction>(OnPostAutomateGenerator);

    protected virtual void OnPostAutomateGenerator(AutomateGeneratorAction action) => CountIfQualified(action.generator);
}
