using Tickwork;

namespace Game.Tutorial;

/// <summary>Base class of the strategies for a goal that names one generator.</summary>
public abstract class GeneratorStrategy(IStage stage, IGenerator? generator) : TargetStrategy(stage)
{
    private readonly int _position = Array.IndexOf(stage.generators, generator);

    protected sealed override Target NextStep() => generator is null ? Target.None : NextStep(generator);

    protected abstract Target NextStep(IGenerator generator);

    /// <summary>A control in the row of the goal's generator.</summary>
    protected Target Its(TargetType control) => new(control, _position);
}

public sealed class CollectFromGeneratorStrategy(IStage stage, IGenerator? named) : GeneratorStrategy(stage, named)
{
    protected override Target NextStep(IGenerator generator) =>
        generator.CanCollect() ? Its(TargetType.GeneratorCollect) : Target.None;
}

public sealed class IncrementSpecificGeneratorStrategy(IStage stage, IGenerator? named) : GeneratorStrategy(stage, named)
{
    protected override Target NextStep(IGenerator generator) =>
        generator.CanIncrementGeneratorUnit(1) ? Its(TargetType.GeneratorUnits)
        : generator.CanBuy() ? Its(TargetType.GeneratorBuild)
        : Stage.SaveFor(generator.PriceOfNext());
}

public sealed class BuySpecificGeneratorStrategy(IStage stage, IGenerator? named) : GeneratorStrategy(stage, named)
{
    protected override Target NextStep(IGenerator generator) =>
        generator.CanBuy() ? Its(TargetType.GeneratorBuild) : Stage.SaveFor(generator.costToBuy);
}

public sealed class AutomateSpecificGeneratorStrategy(IStage stage, IGenerator? named) : GeneratorStrategy(stage, named)
{
    protected override Target NextStep(IGenerator generator) =>
        generator.CanAutomate() ? Its(TargetType.GeneratorAutomate) : Stage.SaveFor(generator.costToAutomate);
}
