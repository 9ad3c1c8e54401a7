/*
 * Lists a generator's milestones for the simulation by id only; their unit counts are in the
 * GeneratorUnitTargetArchetype entries.
 */
using Game.Online.GameServer;
using Game.Serialization;
using Tickwork;

namespace Game.Idle;

/// <summary>The milestones of a generator, in rising order.</summary>
[RootObjectStore.Register("idle_generator_unit_target_sequence_archetype")]
public sealed class GeneratorUnitTargetSequenceArchetype
    : AbstractIdleResource<IGeneratorUnitTargetSequenceData>, IGeneratorUnitTargetSequenceData
{
    private string[] _targets = [];

    public string[] generatorUnitTargetIds => _targets;

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        // The order received is kept as it is, with no sorting here.
        s.SerializeArray("generator_unit_targets", ref _targets);
    }
}
