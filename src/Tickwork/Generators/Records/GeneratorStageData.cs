namespace Tickwork;

/// <summary>A generator's place in a stage: what it is, its numbers and its milestones.</summary>
public record GeneratorStageData(string generatorId, string generatorBalanceId, string generatorUnitTargetSequenceId);
