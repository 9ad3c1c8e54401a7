namespace Tickwork;

/// <summary>The stages that may play at one position of a content; at least one.</summary>
public readonly record struct StageSequenceData(PlaythroughIterationData[] playthroughIterationDatas);
