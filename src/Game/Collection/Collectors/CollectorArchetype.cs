using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Rewards;
using Game.Serialization;
using Game.Ui.UISystem;
using Tickwork;

namespace Game.Collection;

/// <summary>
/// The definition of a <see cref="Collector"/>. The simulation knows it as a generator, so that bonuses can name it.
/// </summary>
[RootObjectStore.Register("collector_archetype")]
public sealed class CollectorArchetype
    : AbstractIdleResource<IGeneratorData>, IGeneratorData, ICollectionMemberArchetype, IShardedRewardArchetype,
        IConsumableResource
{
    public const int CollectorRarity = 4;

    private static readonly GeneratorRequirementIncrementData NoIncrements = new();

    public string name = "";

    /// <summary>A picture of what it yields.</summary>
    public ImageRef? reward_image;

    private Looks _looks = new();

    public string Name => name;

    public string ShortName => name;

    public int Rarity => CollectorRarity;

    public int UnlockStage => -1;

    public ImageRef? Icon => _looks.Icon;

    public string? FullResSpine => _looks.FullResSpine;

    public string? LowResSpine => _looks.LowResSpine;

    public string? LowResFlip => _looks.LowResFlip;

    public float ScaleWidth => _looks.ScaleWidth;

    public string modifiableId => full_resource_symbol;

    public string[] associatedCharacterIds => [];

    public string[] associatedUpgradeableCurrencyIds => [];

    public GeneratorRequirementIncrementData requirementIncrements => NoIncrements;

    private Collector? Owned => RootObjectStore.Held<Collector>(SerializationID);

    public int GetCurrentAmount(Online.GameServer.Account.Character? owner) => Owned?.quantity ?? 0;

    public ShardState GetShardState() => ShardState.Of(Owned);

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.Serialize("name", ref name);
        s.Serialize("reward_image", ref reward_image);
        _looks.Serialize(s);
    }
}
