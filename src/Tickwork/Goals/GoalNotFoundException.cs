namespace Tickwork;

/// <summary>An id names none of the active goals.</summary>
public class GoalNotFoundException(string message) : GoalException(message);
