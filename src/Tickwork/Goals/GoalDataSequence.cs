namespace Tickwork;

/// <summary>One goal slot of a stage: the ids of its goals in the order they are played.</summary>
public readonly record struct GoalDataSequence(string[] goalIds);
