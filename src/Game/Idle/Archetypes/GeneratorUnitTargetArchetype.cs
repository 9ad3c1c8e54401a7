/*
 * Gives the simulation the unit count of one milestone, entered as static data by the inherited
 * AfterUpdate.
 */
using Game.Online.GameServer;
using Game.Serialization;
using Tickwork;

namespace Game.Idle;

/// <summary>A milestone: a number of units.</summary>
[RootObjectStore.Register("idle_generator_unit_target_archetype")]
public sealed class GeneratorUnitTargetArchetype : AbstractIdleResource<IGeneratorUnitTargetData>, IGeneratorUnitTargetData
{
    private int _amount;

    public int generatorUnitAmount => _amount;

    /// <summary>
    /// Implemented explicitly, so it can be reached only through the interface, and reading it
    /// there throws.
    /// </summary>
    string IGeneratorUnitTargetData.rewardId =>
        throw new NotImplementedException("Only the server knows what a milestone pays.");

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.Serialize("amount", ref _amount);
    }
}
