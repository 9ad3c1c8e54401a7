namespace Tickwork;

/// <summary>An id names no reward.</summary>
public class RewardNotFoundException(string message) : RewardException(message);
