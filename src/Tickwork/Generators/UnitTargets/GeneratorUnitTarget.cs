/*
 * Wraps the milestone record that the sequence hands in, so callers read its values through the
 * record.
 */
namespace Tickwork;

/// <summary>One milestone of a sequence.</summary>
public class GeneratorUnitTarget(IGeneratorUnitTargetData generatorUnitTargetData) : IGeneratorUnitTarget
{
    public virtual IGeneratorUnitTargetData generatorUnitTargetData { get; } = generatorUnitTargetData;
}
