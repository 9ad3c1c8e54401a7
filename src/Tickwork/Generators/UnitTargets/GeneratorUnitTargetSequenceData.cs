/*
 * Lists milestone ids by name only; GeneratorUnitTargetSequence turns them into records.
 */
namespace Tickwork;

/// <summary>A plain record of a sequence of milestones.</summary>
public class GeneratorUnitTargetSequenceData(string id, string[] generatorUnitTargetIds) : IGeneratorUnitTargetSequenceData
{
    public GeneratorUnitTargetSequenceData() : this(FreshId.Next(), []) { }

    /// <summary>
    /// The copy shares the source's id array, so a change to an element shows in both.
    /// </summary>
    public GeneratorUnitTargetSequenceData(GeneratorUnitTargetSequenceData other)
        : this(FreshId.Next(), other.generatorUnitTargetIds) { }

    public virtual string id { get; } = id;
    public virtual string[] generatorUnitTargetIds { get; } = generatorUnitTargetIds;
    public virtual bool isContentSpecific => false;
}
