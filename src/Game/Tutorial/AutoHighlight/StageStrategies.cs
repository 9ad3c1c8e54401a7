using Game.IdleScreen;
using Game.Shell;
using Game.Ui;
using Tickwork;

namespace Game.Tutorial;

public sealed class GetTotalUnitsStrategy(IGoal goal, IStage stage) : TargetStrategy(goal)
{
    protected override Target NextStep() =>
        stage.TargetIncrement(out var target) || stage.TargetBiggestCollect(out target) ? target : Target.None;
}

public sealed class CollectCashStrategy(IGoal goal, IStage stage) : TargetStrategy(goal)
{
    protected override Target NextStep() =>
        stage.TargetBiggestCollect(out var target)
        || stage.TargetNextBuildableGenerator(out target)
        || stage.TargetIncrement(out target)
            ? target
            : Target.None;
}

public sealed class GetUnitsForGeneratorsStrategy(IGoal goal, IStage stage, int targetUnits) : TargetStrategy(goal)
{
    protected override Target NextStep()
    {
        for (var index = 0; index < stage.generators.Length; index++)
        {
            var generator = stage.generators[index];
            if (generator.generatorSavedData.generatorUnit < targetUnits && generator.CanIncrementGeneratorUnit(1))
                return new Target(TargetType.GeneratorUnits, index);
            if (generator.CanBuy())
                return new Target(TargetType.GeneratorBuild, index);
        }

        return stage.TargetBiggestCollect(out var target) ? target : Target.None;
    }
}

/// <summary>Leads the player back to the idle screen, for a goal that is met on another.</summary>
public sealed class ServerAuthoritativeGoalStrategy(IGoal goal) : TargetStrategy(goal)
{
    private readonly UIMgr _panels = UIMgr.Current;

    private bool IsAway => _panels.FindPanelIfExists<IdlePanel>() is { } idle && !_panels.IsPanelHighestShown(idle)
        && _panels.FindPanelIfExists<MainHUDPanel>() is { idleToggle.IsOn: false };

    public override Target Calculate() => IsAway ? new Target(TargetType.IdleToggle) : base.Calculate();

    protected override Target NextStep() => Target.None;
}

/// <summary>Points at the lamp when there is no goal that the arrow can help with.</summary>
public sealed class TryEndOperationStrategy(IStage stage) : ITargetStrategy
{
    public Target Calculate() => stage.CanAscend() ? new Target(TargetType.EndOperation) : Target.None;
}
