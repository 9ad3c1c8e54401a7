namespace Tickwork;

/// <summary>What a sequence of milestones is built from.</summary>
public class GeneratorUnitTargetSequenceParameters
{
    public required IGeneratorUnitTargetSequenceData generatorUnitTargetSequenceData { get; set; }
    public required IStaticDataManager staticDataManager { get; set; }
}
