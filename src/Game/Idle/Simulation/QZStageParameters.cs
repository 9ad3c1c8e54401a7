using Tickwork;

namespace Game.Idle;

/// <summary>What a <see cref="StageSim"/> is built from.</summary>
public sealed class QZStageParameters : StageParameters
{
    public required IDifficultyManager difficultyManager { get; init; }
}
