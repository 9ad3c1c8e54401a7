namespace Tickwork;

/// <summary>The ids of a generator's milestones, in rising order.</summary>
public interface IGeneratorUnitTargetSequenceData : IStaticData
{
    string[] generatorUnitTargetIds { get; }
}
