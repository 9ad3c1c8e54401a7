namespace Tickwork;

/// <summary>One milestone of a running generator.</summary>
public interface IGeneratorUnitTarget
{
    IGeneratorUnitTargetData generatorUnitTargetData { get; }
}
