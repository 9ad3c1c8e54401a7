/*
 * Adds up the cycles collected from one generator while the goal is active. It does not override
 * Measure, so activation carries on from the saved progression.
 */
namespace Tickwork;

/// <summary>Collect a number of cycles from one generator, by hand or automated.</summary>
public class CollectFromSpecificGeneratorGoal : SingleGeneratorGoal<CollectFromSpecificGeneratorGoalData>
{
    public CollectFromSpecificGeneratorGoal(
        CollectFromSpecificGeneratorGoalData data, IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus)
        : base(data, slot, difficulty, bus) => CheckAmount();

    protected override void StartListening() =>
        ListenToGenerator<CollectFromGeneratorAction>(HandleCollectFromSpecificGenerator);

    /// <summary>
    /// One event can stand for several cycles: a count of 5 adds 5.
    /// </summary>
    protected virtual void HandleCollectFromSpecificGenerator(CollectFromGeneratorAction action) => AddProgress(action.count);
}
