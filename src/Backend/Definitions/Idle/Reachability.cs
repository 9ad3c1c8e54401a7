using Backend.Definitions.Collection;

namespace Backend.Definitions.Idle;

/// <summary>
/// Walks through an operation as a player with endless time and money would, to find a goal that waits for an agent whom
/// only a later goal brings. Levels are not looked at: how long they take is for a played simulation to say.
/// </summary>
internal static class Reachability
{
    public static IEnumerable<string> Problems(OperationDefinition operation)
    {
        var team = new HashSet<AgentDefinition>();
        foreach (var stage in operation.Stages)
        {
            var slots = stage.Slots.Select(goals => new Queue<GoalDefinition>(goals)).ToList();
            while (slots.Find(slot => slot.TryPeek(out var goal) && CanBeMet(goal, stage, team)) is { } open)
                team.UnionWith(open.Dequeue().Rewards.Select(reward => reward.Resource).OfType<AgentDefinition>());

            foreach (var stuck in slots.Where(slot => slot.Count > 0))
                yield return $"{stuck.Peek().Origin}: this goal cannot be met with the rooms and agents at hand by then";
        }
    }

    private static bool CanBeMet(GoalDefinition goal, StageDefinition stage, HashSet<AgentDefinition> team)
    {
        var rooms = stage.Rooms.Where(room => goal.Target is not GeneratorDefinition target || room.Generator == target);
        var bought = rooms.Where(room => room.BuyNeeds.All(need => team.Contains(need.Agent))).ToList();
        var automated = bought.Count(room => room.AutomationNeeds.All(need => team.Contains(need.Agent)));
        return goal.Type switch
        {
            GoalType.AutomateGenerators => automated >= goal.Amount,
            GoalType.AutomateSpecificGenerator or GoalType.ReachCashProduction => automated > 0,
            GoalType.GetGeneratorUnitsForAllGenerators => bought.Count == stage.Rooms.Count,
            GoalType.GetGeneratorUnitsForGenerators => bought.Count >= goal.Amount,
            _ => bought.Count > 0,
        };
    }
}
