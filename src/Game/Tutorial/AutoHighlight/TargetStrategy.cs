using Game.Idle;
using Tickwork;

namespace Game.Tutorial;

/// <summary>Says what the player should do next. It is asked in every frame, and allocates nothing.</summary>
public interface ITargetStrategy
{
    Target Calculate();
}

/// <summary>Base class of the strategies. All of them first point at a goal that can be claimed, in whichever slot.</summary>
public abstract class TargetStrategy(IStage stage) : ITargetStrategy
{
    protected IStage Stage => stage;

    /// <summary>The strategy for the first active goal of the stage, until enough are met for the lamp.</summary>
    public static ITargetStrategy CreateForGoal(IStage stage) =>
        !stage.CanAscend() && CreateForGoal(Array.Find(stage.activeGoals, goal => goal is not null), stage) is { } strategy
            ? strategy
            : new TryEndOperationStrategy(stage);

    /// <summary>Null for a kind of goal that the arrow cannot lead to.</summary>
    public static ITargetStrategy? CreateForGoal(IGoal? first, IStage stage) => first switch
    {
        CollectFromSpecificGeneratorGoal goal => new CollectFromGeneratorStrategy(stage, goal.generator),
        GetGeneratorUnitsForSpecificGeneratorGoal goal => new IncrementSpecificGeneratorStrategy(stage, goal.generator),
        BuySpecificGeneratorGoal goal => new BuySpecificGeneratorStrategy(stage, goal.generator),
        GetTotalGeneratorUnitsGoal => new GetTotalUnitsStrategy(stage),
        CollectCurrencyGoal goal => new CollectCashStrategy(stage, goal.targetProgression),
        GetGeneratorUnitsForGeneratorsGoal goal => new GetUnitsForGeneratorsStrategy(stage, (int)goal.amount),
        GetGeneratorUnitsForAllGeneratorsGoal goal => new GetUnitsForGeneratorsStrategy(stage, (int)goal.amount),
        AutomateSpecificGeneratorGoal goal => new AutomateSpecificGeneratorStrategy(stage, goal.generator),
        ForcedIdleGoal or ServerAuthoritativeGoal => new ServerAuthoritativeGoalStrategy(stage),
        _ => null,
    };

    public virtual Target Calculate()
    {
        foreach (var goal in stage.activeGoals)
        {
            if (goal is { canClaim: true })
                return new Target(TargetType.Goal, goal.goalSequenceSavedData.slotIndex);
        }

        return NextStep();
    }

    /// <summary>What brings the goal nearer.</summary>
    protected abstract Target NextStep();
}
