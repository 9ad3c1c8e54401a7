namespace Tickwork;

/// <summary>A stage that plays at its position once the position has been completed so many times.</summary>
public readonly record struct PlaythroughIterationData(int playthrough, string stageDataId);
