/*
 * Prefixes the message with the type and id of the goal or record at fault, as in
 * "[BuySpecificGeneratorGoal][id: 7]: message".
 */
namespace Tickwork;

/// <summary>Something is wrong with a goal; the message says with which.</summary>
public class GoalException(string message) : Exception(message)
{
    public GoalException(IGoal goal, string message) : this(Describe(goal, goal.goalData, message)) => this.goal = goal;

    public GoalException(IGoalData goalData, string message) : this(Describe(goalData, goalData, message)) =>
        this.goalData = goalData;

    /// <summary>
    /// Set only by the constructor that takes a goal, which leaves goalData null; a plain message
    /// leaves both null.
    /// </summary>
    public IGoal? goal { get; }
    public IGoalData? goalData { get; }

    private static string Describe(object source, IGoalData goalData, string message) =>
        $"[{source.GetType().Name}][id: {goalData.id}]: {message}";
}
