using Game.Idle;
using Tickwork;

namespace Game.Tutorial;

/// <summary>Says what the player should do next. It is asked in every frame, and allocates nothing.</summary>
public interface ITargetStrategy
{
    Target Calculate();
}

/// <summary>Base class of the strategies that work towards a goal, and point at its claim button once it is met.</summary>
public abstract class TargetStrategy(IGoal goal) : ITargetStrategy
{
    /// <summary>The strategy for the first active goal of the stage.</summary>
    public static ITargetStrategy CreateForGoal(IStage stage) =>
        CreateForGoal(Array.Find(stage.activeGoals, goal => goal is not null), stage) ?? new TryEndOperationStrategy(stage);

    /// <summary>Null for a kind of goal that the arrow cannot lead to.</summary>
    public static ITargetStrategy? CreateForGoal(IGoal? first, IStage stage) => first switch
    {
        CollectFromSpecificGeneratorGoal goal => new CollectFromGeneratorStrategy(goal, stage, goal.generator),
        GetGeneratorUnitsForSpecificGeneratorGoal goal => new IncrementSpecificGeneratorStrategy(goal, stage, goal.generator),
        BuySpecificGeneratorGoal goal => new BuySpecificGeneratorStrategy(goal, stage, goal.generator),
        GetTotalGeneratorUnitsGoal goal => new GetTotalUnitsStrategy(goal, stage),
        CollectCurrencyGoal goal => new CollectCashStrategy(goal, stage),
        GetGeneratorUnitsForGeneratorsGoal goal => new GetUnitsForGeneratorsStrategy(goal, stage, (int)goal.amount),
        GetGeneratorUnitsForAllGeneratorsGoal goal => new GetUnitsForGeneratorsStrategy(goal, stage, (int)goal.amount),
        AutomateSpecificGeneratorGoal goal => new AutomateSpecificGeneratorStrategy(goal, stage, goal.generator),
        (ForcedIdleGoal or ServerAuthoritativeGoal) and var goal => new ServerAuthoritativeGoalStrategy(goal),
        _ => null,
    };

    public virtual Target Calculate() => goal.canClaim ? new Target(TargetType.Goal) : NextStep();

    /// <summary>What brings the goal nearer.</summary>
    protected abstract Target NextStep();
}
