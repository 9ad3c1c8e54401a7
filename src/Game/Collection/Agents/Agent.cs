using Game.Currency;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Serialization;

namespace Game.Collection;

public enum ActiveStatus { Available, OnMission }

/// <summary>
/// A character in the player's collection, who brings bonuses and can wear costumes. The quantity counts shards.
/// </summary>
[RootObjectStore.Register("agent")]
public sealed class Agent : ModifierItem<AgentArchetype>, ICostumeModifier, ICollectionMember<AgentArchetype>
{
    public const string CreatedKey = "agent.created";
    public const string NewKey = "agent.new";

    public ActiveStatus active_status;
    public long active_id;
    public int active_index;
    public LevelCost? next_level_cost;

    /// <summary>The ids of all costumes that fit, owned or not.</summary>
    public long[] costume_ids = [];

    private readonly NewBadge _badge = new(NewKey);
    private long _equippedCostumeId;

    /// <summary>The id of the costume that the server says is worn. It falls behind while a change is on its way.</summary>
    private long _confirmedCostumeId;

    private int _changesUnderWay;
    private HashSet<string>? _traits;

    public event Action? OnEquipCostume;

    public bool Newish => _badge.IsOn(id);

    public LevelCost? NextLevelCost => next_level_cost;

    public Dictionary<CostumeArchetype, Costume?> Costumes { get; } = [];

    /// <summary>0 or less while the agent wears their own clothes.</summary>
    public long EquippedCostumeId => _equippedCostumeId;

    public IAgentVisuals? Visuals => _equippedCostumeId <= 0
        ? Archetype
        : ResourceCache.Current.GetCached(_equippedCostumeId) as IAgentVisuals;

    /// <summary>The agent's own and those of every owned costume, worn or not.</summary>
    public IReadOnlySet<string> Traits => _traits ??=
        [.. Archetype?.traits ?? [], .. Costumes.Where(each => each.Value is not null).SelectMany(each => each.Key.traits)];

    public bool hasCostume => false;

    public bool hasAgent => true;

    public Costume? GetCostume => null;

    public Agent GetAgent => this;

    public void ClearNewish() => _badge.Clear(id);

    /// <summary>Changes clothes at once, and back again if the server refuses.</summary>
    public void EquipCostume(long costumeId)
    {
        _changesUnderWay++;
        Wear(costumeId);
        AgentController.EquipCostume(id, costumeId, onAnswered: () =>
        {
            if (--_changesUnderWay == 0 && _equippedCostumeId != _confirmedCostumeId)
                Wear(_confirmedCostumeId);
        });
    }

    public void OnCostumeChanged(Costume costume)
    {
        if (costume.Archetype is not null)
            Costumes[costume.Archetype] = costume;
        _traits = null;
    }

    public override void OnResourceFetched(Resource? resource)
    {
        if (resource is CostumeArchetype costume)
            Costumes.TryAdd(costume, RootObjectStore.Held<Costume>(costume.id));
        _traits = null;
        base.OnResourceFetched(resource);
    }

    protected override void SerializeDetails(IStreamSerializer s)
    {
        s.SerializeEnum("active_status", ref active_status);
        s.Serialize("active_id", ref active_id);
        s.Serialize("active_index", ref active_index);
        s.Serialize("next_level_cost", ref next_level_cost);
        s.Serialize("equipped_costume_id", ref _confirmedCostumeId);
        if (_changesUnderWay == 0)
            _equippedCostumeId = _confirmedCostumeId;
        s.SerializeArray("costume_ids", ref costume_ids);
    }

    protected override void OnLoaded(Change change)
    {
        foreach (var costumeId in costume_ids)
            ResourceCache.Current.FetchById(costumeId, this);
        _traits = null;

        _badge.OnLoaded(id, change.IsNew);
        base.OnLoaded(change);
        if (change.IsCreation)
        {
            EventBuffer.TryNotify(CreatedKey);
            Announce<CollectionMemberCreatedEvent>(created => created.member = this);
        }
        UpgradeEvents.MaybeNotifyShards(quantity, change.OldShards, next_level_cost);
    }

    private void Wear(long costumeId)
    {
        _equippedCostumeId = costumeId;
        Guard.Raise(OnEquipCostume);
        Guard.Raise(Account.Character.GetFirst()?.OnAgentEquipCostume, this);
    }
}
