/*
 * Holds the stage's generators for derived goals, from SetGenerators until Deactivate empties the
 * array.
 */
namespace Tickwork;

/// <summary>A goal about the stage's generators together.</summary>
public abstract class AllGeneratorsGoal<TData>(
    TData data, IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus)
    : GoalBase<TData>(data, slot, difficulty, bus), IGeneratorGoal
    where TData : IGoalData
{
    public virtual IGenerator[] generators { get; protected set; } = [];

    public virtual void SetGenerators(IGenerator[] generators) => this.generators = generators;

    public override void Deactivate()
    {
        base.Deactivate();
        generators = [];
    }

    /// <summary>
    /// Derived goals have to call this after SetGenerators, as the array starts empty and would be
    /// reported.
    /// </summary>
    protected void CheckForGenerators()
    {
        if (generators.Length == 0)
            ReportBadData("no generator in this stage");
    }
}
