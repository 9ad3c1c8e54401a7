namespace Tickwork;

/// <summary>A goal's record asks for something that cannot be.</summary>
public class InvalidGoalDataException : GoalException
{
    public InvalidGoalDataException(IGoal goal, string message) : base(goal, message) { }
    public InvalidGoalDataException(IGoalData goalData, string message) : base(goalData, message) { }
}
