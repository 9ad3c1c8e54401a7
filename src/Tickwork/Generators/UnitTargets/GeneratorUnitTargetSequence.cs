/*
 * Looks up a generator's milestone records once, at construction, and answers questions about
 * levels from that array. The generator's saved data is handed the sequence when units are bought,
 * and a level doubles as an index into the array.
 */
namespace Tickwork;

/// <summary>The milestones that a sequence record names. One without a record is reported by the store and left out.</summary>
public class GeneratorUnitTargetSequence(GeneratorUnitTargetSequenceParameters parameters) : IGeneratorUnitTargetSequence
{
    public virtual IGeneratorUnitTargetSequenceData generatorUnitTargetSequenceData { get; } =
        parameters.generatorUnitTargetSequenceData;

    /// <summary>
    /// OfType drops the nulls of failed lookups, so the milestones after a missing one move down an
    /// index.
    /// </summary>
    public virtual IGeneratorUnitTarget[] generatorUnitTargets { get; } =
    [
        .. parameters.generatorUnitTargetSequenceData.generatorUnitTargetIds
            .Select(parameters.staticDataManager.GetData<IGeneratorUnitTargetData>)
            .OfType<IGeneratorUnitTargetData>()
            .Select(record => new GeneratorUnitTarget(record)),
    ];

    /// <summary>
    /// With three milestones, levels 2 and 5 both give index 2; a negative level or an empty
    /// sequence gives null.
    /// </summary>
    public virtual IGeneratorUnitTarget? GetGeneratorUnitTarget(int generatorUnitTargetLevel) =>
        generatorUnitTargetLevel < 0 || generatorUnitTargets.Length == 0
            ? null
            : generatorUnitTargets[Math.Min(generatorUnitTargetLevel, generatorUnitTargets.Length - 1)];

    public virtual int GetGeneratorUnitTargetLevel(int generatorUnitTargetLevel, int generatorUnit) => Milestones.Level(
        generatorUnitTargets,
        static target => target.generatorUnitTargetData.generatorUnitAmount,
        generatorUnitTargetLevel,
        generatorUnit);

    /// <summary>
    /// The 0 stands for a negative level or an empty sequence.
    /// </summary>
    public virtual int GetGeneratorUnitTargetProgression(int generatorUnitTargetLevel) =>
        GetGeneratorUnitTarget(generatorUnitTargetLevel)?.generatorUnitTargetData.generatorUnitAmount ?? 0;
}
