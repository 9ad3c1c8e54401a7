using Backend.Definitions;
using Backend.Definitions.Collection;
using Backend.Definitions.Idle;
using Backend.GameServer.State;
using static Backend.Definitions.Idle.GoalType;

namespace Backend.GameServer.Rules;

/// <summary>
/// How goals come forward. Some count what happens while they are up (<see cref="Count"/>), the others measure how things
/// stand (<see cref="MeasureGoals"/>).
/// </summary>
internal static class Goals
{
    /// <summary>The client adds the same amounts in other portions, and judges in single precision.</summary>
    private const double Tolerance = 1e-6;

    /// <summary>The seconds of income that the further milestones of a goal may cost together.</summary>
    private const double Reach = 2 * 3600;

    /// <summary>Puts up the first goal from the slot's index on that has not been claimed.</summary>
    public static void Activate(this Turn turn, Goal goal, Operation operation)
    {
        while (DefinitionOf(goal, operation) is { } definition && operation.HasClaimed(definition))
            goal.Index++;

        goal.Definition = DefinitionOf(goal, operation);
        if (goal.Definition?.Type == ForcedIdle)
            turn.Player.UncountedRest = 0;
        goal.Target = turn.TargetOf(goal, operation);
        goal.Progress = turn.FirstProgressOf(goal, operation);
        turn.MeasureGoals(operation);
    }

    /// <summary>
    /// Puts up a stored goal again after an edit of the definitions, with its progress. The client reads most targets in
    /// the definitions, but counts only up to the one that it is sent: if the two differed, it could never be claimed.
    /// </summary>
    public static void Resume(this Turn turn, Goal goal, Operation operation, Goal stored)
    {
        goal.Definition = stored.Definition;
        goal.Target = stored.Definition?.Type == DynamicCollectIdleCurrency ? stored.Target : turn.TargetOf(goal, operation);
        goal.Progress = Math.Clamp(stored.Progress, turn.FirstProgressOf(goal, operation), goal.Target);
    }

    /// <summary>
    /// Brings a goal as far forward as another one was; one that has a single step is met if the other was half met. Where it
    /// measures how things stand, the client would not agree.
    /// </summary>
    public static void TakeOver(this Goal goal, Goal other)
    {
        if (goal.Definition is not { IsMeasured: false } || other.Target <= 0)
            return;

        var share = Math.Min(1, other.Progress / other.Target);
        goal.Progress = Math.Max(goal.Progress, Math.Round(goal.Target * share, MidpointRounding.AwayFromZero));
    }

    public static void Count(this Operation operation, GoalType type, double amount, Definition? target = null)
    {
        foreach (var goal in operation.Goals.Where(goal => goal.Definition?.Counts(type, target) is true))
            goal.Progress = Math.Min(goal.Target, goal.Progress + amount);

        if (operation.Definition.Event is null)
            return;

        foreach (var goal in operation.Stage.Goals.Where(goal => goal.IsDeed && goal.Counts(type, target)))
            operation.Deeds[goal.Symbol] = operation.Deeds.GetValueOrDefault(goal.Symbol) + amount;
    }

    public static void MeasureGoals(this Turn turn, Operation operation)
    {
        foreach (var goal in operation.Goals)
            goal.Progress = Math.Clamp(turn.Measure(goal, operation), goal.Progress, goal.Target);
    }

    public static bool IsMet(this Goal goal) => goal.Progress >= goal.Target * (1 - Tolerance);

    /// <summary>Whether the client may have seen the goal met, be it under a boost that has run out since.</summary>
    public static bool MayBeClaimed(this Turn turn, Goal goal, Operation operation) => goal.IsMet()
        || (goal.Definition?.Type == ReachCashProduction
            && (goal with { Progress = Production.AtBest(turn, operation).AutomatedPerSecond }).IsMet());

    private static GoalDefinition? DefinitionOf(Goal goal, Operation operation) =>
        operation.Stage.Slots[goal.Slot].ElementAtOrDefault(goal.Index);

    /// <summary>The target, but at least 1: the client takes a target of 0 for one that it has to work out itself.</summary>
    private static double TargetOf(this Turn turn, Goal goal, Operation operation) => Math.Max(1, goal.Definition switch
    {
        null => 0,
        { Type: DynamicCollectIdleCurrency, OtherAmount: var seconds } =>
            RoundFigure(new Production(turn, operation, isBoosted: false).TotalPerSecond * seconds),
        { Type: GetGeneratorUnitsForAllGenerators } => operation.Generators.Count,
        { Amount: var amount } => amount,
    });

    private static double Measure(this Turn turn, Goal goal, Operation operation)
    {
        if (goal.Definition is not { } definition)
            return 0;

        var generators =
            operation.Generators.Where(each => definition.Target is null || each.Room.Generator == definition.Target);
        return definition.Type switch
        {
            AutomateGenerators or AutomateSpecificGenerator => generators.Count(each => each.IsAutomated),
            BuySpecificGenerator => generators.Count(each => each.Units > 0),
            GetGeneratorUnitsForAllGenerators => generators.Count(each => each.Units >= definition.Amount),
            GetGeneratorUnitsForGenerators => generators.Count(each => each.Units >= definition.OtherAmount),
            GetGeneratorUnitsForSpecificGenerator or GetTotalGeneratorUnits => generators.Sum(each => each.Units),
            ReachCashProduction => Production.Current(turn, operation).AutomatedPerSecond,
            UpgradeAnyUpgradeable or UpgradeSpecificUpgradeable when turn.IsAllAtTopLevel(definition, operation) => goal.Target,
            _ => operation.Deeds.GetValueOrDefault(definition.Symbol),
        };
    }

    /// <summary>
    /// Whether the player has nothing left to raise for a goal that asks for it, which otherwise could never be met. Agents who
    /// have not joined do not count, nor do generators of other stages: their shards are not to be had in this one.
    /// </summary>
    private static bool IsAllAtTopLevel(this Turn turn, GoalDefinition goal, Operation operation)
    {
        var player = turn.Player;
        var items = turn.Catalog.All<Upgradable>()
            .Where(item => item.Operation == operation.Definition && goal.Counts(goal.Type, item))
            .Where(item => player[item is CostumeDefinition costume ? costume.Agent : item].Level > 0)
            .Where(item => item is not GeneratorDefinition || operation.Stage.Rooms.Any(room => room.Generator == item))
            .ToList();
        return items.Count > 0 && items.TrueForAll(item => player[item].Level >= item.TopLevel);
    }

    /// <summary>Rounds to two figures, as somebody would have set it: 39,000 and not 38,667.</summary>
    private static double RoundFigure(double amount)
    {
        var step = Math.Pow(10, Math.Max(0, Math.Floor(Math.Log10(amount)) - 1));
        return Math.Round(amount / step) * step;
    }

    /// <summary>
    /// The progress with which a goal comes up. Milestones lie ever further apart: after days in a building, three more can take
    /// months. So those that have been reached count in place of those that are out of reach.
    /// </summary>
    private static double FirstProgressOf(this Turn turn, Goal goal, Operation operation)
    {
        if (goal.Definition?.Type != HitGeneratorUnitTargets)
            return 0;

        var reached = operation.Generators.Sum(generator => generator.MilestonesReached);
        return Math.Clamp(goal.Target - turn.MilestonesInReach(operation), 0, reached);
    }

    /// <summary>How many milestones <see cref="Reach"/> pays for. Money at hand does not count: it may go elsewhere.</summary>
    private static int MilestonesInReach(this Turn turn, Operation operation)
    {
        var money = new Production(turn, operation, isBoosted: false).TotalPerSecond * Reach;
        return operation.Generators
            .Where(generator => generator.Units > 0 || turn.Player.Meets(generator.Room.BuyNeeds))
            .SelectMany(generator => generator.Room.Milestones.Units.Skip(generator.MilestonesReached), (generator, units) =>
                (generator.Units == 0 ? generator.Room.CostToBuy : 0)
                + generator.Room.UnitPrice.OfMany(generator.Units, units - generator.Units))
            .Order()
            .TakeWhile(price => (money -= price) >= 0)
            .Count();
    }
}
