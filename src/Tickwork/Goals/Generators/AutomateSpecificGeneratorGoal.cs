/*
 * Completes once the generator named in the record is automated, either found so on activation or
 * heard through its automate event.
 */
namespace Tickwork;

/// <summary>Automate one particular generator.</summary>
public class AutomateSpecificGeneratorGoal(
    AutomateSpecificGeneratorGoalData data, IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus)
    : SingleGeneratorGoal<AutomateSpecificGeneratorGoalData>(data, slot, difficulty, bus)
{
    /// <summary>
    /// Asks the generator instead of the saved progression, so it is false while no generator is
    /// set, as after Deactivate.
    /// </summary>
    public override bool canClaim => generator is { generatorSavedData.isAutomated: true };

    protected override string MissingGeneratorMessage => $"No Generator with id {data.generatorId} in provided Generator array";

    /// <summary>
    /// Null, unlike 0, leaves the slot's saved progression untouched.
    /// </summary>
    protected override double? Measure() => canClaim ? 1 : null;

    protected override void StartListening() => ListenToGenerator<AutomateGeneratorAction>(HandleAutomateGenerator);

    protected virtual void HandleAutomateGenerator(AutomateGeneratorAction action) => AddProgress(1);
}
