using Game.IdleScreen;
using Game.Shell;
using Game.Ui;
using Tickwork;

namespace Game.Tutorial;

public sealed class GetTotalUnitsStrategy(IStage stage) : TargetStrategy(stage)
{
    protected override Target NextStep() =>
        Stage.TargetIncrement(out var target) || Stage.TargetBiggestCollect(out target) ? target : Target.None;
}

public sealed class CollectCashStrategy(IStage stage, double amount) : TargetStrategy(stage)
{
    protected override Target NextStep() =>
        Stage.TargetBiggestCollect(out var target)
        || Stage.TargetNextBuildableGenerator(out target)
        || Stage.TargetMostValuableIncrement(amount, out target)
            ? target
            : Target.None;
}

public sealed class GetUnitsForGeneratorsStrategy(IStage stage, int targetUnits) : TargetStrategy(stage)
{
    protected override Target NextStep()
    {
        for (var index = 0; index < Stage.generators.Length; index++)
        {
            var generator = Stage.generators[index];
            if (generator.generatorSavedData.generatorUnit < targetUnits && generator.CanIncrementGeneratorUnit(1))
                return new Target(TargetType.GeneratorUnits, index);
            if (generator.CanBuy())
                return new Target(TargetType.GeneratorBuild, index);
        }

        return Stage.TargetBiggestCollect(out var target) ? target : Target.None;
    }
}

/// <summary>Leads the player back to the idle screen, for a goal that is met on another.</summary>
public sealed class ServerAuthoritativeGoalStrategy(IStage stage) : TargetStrategy(stage)
{
    private readonly UIMgr _panels = UIMgr.Current;

    private bool IsAway => _panels.FindPanelIfExists<IdlePanel>() is { } idle && !_panels.IsPanelHighestShown(idle)
        && _panels.FindPanelIfExists<MainHUDPanel>() is { idleToggle.IsOn: false };

    public override Target Calculate() => IsAway ? new Target(TargetType.IdleToggle) : base.Calculate();

    protected override Target NextStep() => Target.None;
}

/// <summary>Points at the lamp as soon as it can be lit.</summary>
public sealed class TryEndOperationStrategy(IStage stage) : TargetStrategy(stage)
{
    protected override Target NextStep() => Stage.CanAscend() ? new Target(TargetType.EndOperation) : Target.None;
}
