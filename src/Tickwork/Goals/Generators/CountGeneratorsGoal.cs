/*
 * Measures by counting the qualifying generators, then listens only to those that do not qualify
 * yet; subclasses supply the condition and the events.
 */
namespace Tickwork;

/// <summary>A goal that counts the generators that meet a condition, each of them once.</summary>
public abstract class CountGeneratorsGoal<TData>(
    TData data, IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus)
    : AllGeneratorsGoal<TData>(data, slot, difficulty, bus)
    where TData : IGoalData
{
    protected abstract bool Qualifies(IGenerator generator);

    protected override double? Measure() => generators.Count(Qualifies);

    protected void ListenToTheRest<T>(EventHandler<T> listener) where T : class, IEvent
    {
        foreach (var generator in generators.Where(generator => !Qualifies(generator)))
            Listen(listener, generator);
    }

    protected void CountIfQualified(IGenerator generator)
    {
        if (!Qualifies(generator))
            return;

        // Drops every listener on this generator, whatever its event type, so that a second event
        // from it cannot count it again.
        StopListening(generator);
        AddProgress(1);
    }
}
