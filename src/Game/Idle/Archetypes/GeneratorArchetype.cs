using Game.Bundles;
using Game.Collection;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Rewards;
using Game.Serialization;
using Game.Ui.UISystem;
using Tickwork;

namespace Game.Idle;

/// <summary>
/// What a generator is called and looks like. Its modifiers are those of the player's upgrade of it, and among rewards it
/// stands for the shards of that upgrade.
/// </summary>
[RootObjectStore.Register("idle_generator_archetype")]
public sealed class GeneratorArchetype
    : AbstractIdleResource<IGeneratorData>, IGeneratorData, IModifierDataCollection, IDisplayableResource,
        IShardedRewardArchetype, IContentSpecificArchetype, IConsumableResource
{
    private static readonly GeneratorRequirementIncrementData NoIncrements = new();

    public long[] associatedAgents = [];
    public int unlockStage = -1;

    /// <summary>
    /// The speed to display while the generator is not in the current stage. The simulation asks the balance archetype.
    /// </summary>
    public double baseSpeed;

    /// <inheritdoc cref="baseSpeed"/>
    public double basePayout;

    private string _name = "";
    private string _pluralName = "";
    private string _shortName = "";
    private ModifierSerializable[] _modifiers = [];
    private ImageRef? _icon;
    private LevelEntry[] _rooms = [];

    public string Name => _name;

    public string PluralName => _pluralName;

    public string ShortName => _shortName;

    public ImageRef? Icon => _icon;

    public string modifiableId => TickworkId;

    public IModifierData[] modifierDatas => _modifiers;

    public string[] associatedCharacterIds => [];

    public string[] associatedUpgradeableCurrencyIds => [];

    public GeneratorRequirementIncrementData requirementIncrements => NoIncrements;

    private GeneratorUpgrade? Upgrade => RootObjectStore.Held<GeneratorUpgrade>(id);

    public AssetBundleReference? GetRoomPrefab(int level) => RoomAt(level).prefab;

    public ImageRef? GetRoomImage(int level) => RoomAt(level).image;

    public ShardState GetShardState() => ShardState.Of(Upgrade);

    public long GetContentArchetypeId() => Upgrade?.ContentArchetypeId ?? 0;

    public int GetCurrentAmount(Online.GameServer.Account.Character? owner) => Upgrade?.quantity ?? 0;

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.Serialize("name", ref _name);
        s.Serialize("plural_name", ref _pluralName);
        s.Serialize("short_name", ref _shortName);
        s.SerializeArray("modifiers", ref _modifiers);
        s.SerializeArray("associated_agents", ref associatedAgents);
        s.Serialize("icon", ref _icon);
        s.SerializeArray("room_prefabs", ref _rooms);
        s.Serialize("unlock_stage", ref unlockStage);
        s.Serialize("base_speed", ref baseSpeed);
        s.Serialize("base_payout", ref basePayout);
    }

    private LevelEntry RoomAt(int level) => _rooms.Skip(1).TakeWhile(room => room.minLevel <= level).LastOrDefault(_rooms[0]);

    /// <summary>How the room looks from a level of the generator on.</summary>
    public sealed class LevelEntry : ISerializable
    {
        public int minLevel;
        public SerializableAssetBundleReference? prefab;
        public ImageRef? image;

        public void Serialize(IStreamSerializer s)
        {
            s.Serialize("min_level", ref minLevel);
            s.Serialize("prefab", ref prefab);
            s.Serialize("image", ref image);
        }
    }
}
