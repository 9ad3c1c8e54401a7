using Game.Currency;
using Game.Idle;
using Game.Online.GameServer;
using Game.Serialization;
using Tickwork;

namespace Game.Collection;

/// <summary>The lasting improvement of one kind of generator. It has the id of the generator's definition.</summary>
[RootObjectStore.Register("generator_upgrade")]
public sealed class GeneratorUpgrade : ModifierItem<GeneratorArchetype>, IShardUpgradable
{
    public LevelCost? next_level_cost;

    public bool Newish => false;

    public LevelCost? NextLevelCost => next_level_cost;

    /// <summary>The generator that this improves, if the current stage has it.</summary>
    public IGenerator? FindGenerator() =>
        IdleHost?.CurrentStage?.generators.FirstOrDefault(generator => generator.generatorData == Archetype);

    protected override void SerializeDetails(IStreamSerializer s) => s.Serialize("next_level_cost", ref next_level_cost);

    protected override void OnLoaded(Change change)
    {
        base.OnLoaded(change);
        if (change.IsLevelUp)
            Guard.Raise(Account.Character.GetFirst()?.OnGeneratorLevelUp, this);
        UpgradeEvents.MaybeNotifyGenerator(quantity, change.OldShards, next_level_cost);
    }
}
