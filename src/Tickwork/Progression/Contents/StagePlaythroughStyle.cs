namespace Tickwork;

/// <summary>What follows the last stage of a content.</summary>
public enum StagePlaythroughStyle
{
    Sequential = 0,
    LoopingSequential = 1,
}
