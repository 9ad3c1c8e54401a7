/*
 * Finds its generator by the id in the record, lets subclasses listen to that one alone, and lets
 * go of it on deactivation. SetGenerators must therefore run again before the goal is reactivated.
 */
namespace Tickwork;

/// <summary>A goal about one generator of the stage. If that is missing, the goal is reported and never moves.</summary>
public abstract class SingleGeneratorGoal<TData>(
    TData data, IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus)
    : GoalBase<TData>(data, slot, difficulty, bus), IGeneratorGoal
    where TData : SingleGeneratorGoalData
{
    public virtual IGenerator? generator { get; protected set; }

    protected virtual string MissingGeneratorMessage => $"no Generator with id {data.generatorId} in provided Generator array";

    public virtual void SetGenerators(IGenerator[] generators)
    {
        // Takes the first match if ids repeat, and null if there is none.
        generator = Array.Find(generators, candidate => candidate.generatorData.id == data.generatorId);
        if (generator is null)
            ReportBadData(MissingGeneratorMessage);
    }

    public override void Deactivate()
    {
        base.Deactivate();
        generator = null;
    }

    protected void ListenToGenerator<T>(EventHandler<T> listener) where T : class, IEvent
    {
        // A null instance would subscribe without naming a generator, so a missing one has to be
        // skipped here.
        if (generator is not null)
            Listen(listener, generator);
    }
}
