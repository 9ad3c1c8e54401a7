using Tickwork;

namespace Game.Tutorial;

/// <summary>Base class of the strategies for a goal that names one generator.</summary>
public abstract class GeneratorStrategy(IGoal goal, IStage stage, IGenerator? generator) : TargetStrategy(goal)
{
    private readonly int _position = Array.IndexOf(stage.generators, generator);

    protected IStage Stage => stage;

    protected sealed override Target NextStep() => generator is null ? Target.None : NextStep(generator);

    protected abstract Target NextStep(IGenerator generator);

    /// <summary>A control in the row of the goal's generator.</summary>
    protected Target Its(TargetType control) => new(control, _position);
}

public sealed class CollectFromGeneratorStrategy(IGoal goal, IStage stage, IGenerator? named)
    : GeneratorStrategy(goal, stage, named)
{
    protected override Target NextStep(IGenerator generator) =>
        generator.CanCollect() ? Its(TargetType.GeneratorCollect) : Target.None;
}

public sealed class IncrementSpecificGeneratorStrategy(IGoal goal, IStage stage, IGenerator? named)
    : GeneratorStrategy(goal, stage, named)
{
    protected override Target NextStep(IGenerator generator) =>
        generator.CanIncrementGeneratorUnit(1) ? Its(TargetType.GeneratorUnits)
        : generator.CanCollect() ? Its(TargetType.GeneratorCollect)
        : generator.CanBuy() ? Its(TargetType.GeneratorBuild)
        : Target.None;
}

public sealed class BuySpecificGeneratorStrategy(IGoal goal, IStage stage, IGenerator? named)
    : GeneratorStrategy(goal, stage, named)
{
    protected override Target NextStep(IGenerator generator)
    {
        if (generator.CanBuy())
            return Its(TargetType.GeneratorBuild);

        for (var index = 0; index < Stage.generators.Length; index++)
        {
            if (Stage.generators[index].CanCollect())
                return new Target(TargetType.GeneratorCollect, index);
            if (Stage.generators[index].CanIncrementGeneratorUnit(1))
                return new Target(TargetType.GeneratorUnits, index);
        }

        return Target.None;
    }
}

public sealed class AutomateSpecificGeneratorStrategy(IGoal goal, IStage stage, IGenerator? named)
    : GeneratorStrategy(goal, stage, named)
{
    protected override Target NextStep(IGenerator generator) =>
        generator.CanAutomate() ? Its(TargetType.GeneratorAutomate)
        : Stage.TargetBiggestCollect(out var target) || Stage.TargetMostValuableIncrement(out target) ? target
        : Target.None;
}
