namespace Tickwork;

/// <summary>A generator's milestones. A level is the number reached, and so the index of the next one.</summary>
public interface IGeneratorUnitTargetSequence
{
    IGeneratorUnitTargetSequenceData generatorUnitTargetSequenceData { get; }
    IGeneratorUnitTarget[] generatorUnitTargets { get; }

    /// <summary>The milestone at this index, the last one beyond the end, none below 0.</summary>
    IGeneratorUnitTarget? GetGeneratorUnitTarget(int generatorUnitTargetLevel);

    /// <summary>The level at this many units; never below the level given.</summary>
    int GetGeneratorUnitTargetLevel(int generatorUnitTargetLevel, int generatorUnit);

    /// <summary>The units of <see cref="GetGeneratorUnitTarget"/>, or 0.</summary>
    int GetGeneratorUnitTargetProgression(int generatorUnitTargetLevel);
}
