using Game.Currency;
using Game.Online.GameServer;
using Game.Rewards.Core.Loot;
using Game.Serialization;

namespace Game.Collection;

/// <summary>A member that fills up with a reward over time, and brings no bonus. The quantity counts shards.</summary>
[RootObjectStore.Register("collector")]
public sealed class Collector : LevelledItem<CollectorArchetype>, ICollectionMember<CollectorArchetype>
{
    public const string CreatedKey = "collector.created";
    public const string NewKey = "collector.new";

    private readonly NewBadge _badge = new(NewKey);
    private Timestamp _nextCollectTime;
    private int _durationInSeconds;
    private CollectorLevel? _nextLevel;
    private Reward? _reward;

    /// <summary>When it is full.</summary>
    public Timestamp NextCollectTime => _nextCollectTime;

    /// <summary>How long it takes to fill.</summary>
    public int DurationInSeconds => _durationInSeconds;

    public Reward? CurrentReward => _reward;

    public CollectorLevel? NextLevel => _nextLevel;

    public LevelCost? NextLevelCost => _nextLevel;

    public bool Newish => _badge.IsOn(id);

    public Dictionary<CostumeArchetype, Costume?> Costumes => [];

    public IAgentVisuals? Visuals => Archetype;

    /// <summary>A claim is under way; until its reply, <see cref="NextCollectTime"/> would allow another.</summary>
    internal bool IsBeingCollected { get; set; }

    public void ClearNewish() => _badge.Clear(id);

    protected override void SerializeDetails(IStreamSerializer s)
    {
        s.SerializeTimestamp("next_collect_in", ref _nextCollectTime);
        s.Serialize("duration_in_seconds", ref _durationInSeconds);
        s.Serialize("next_level", ref _nextLevel);
        s.Serialize("reward", ref _reward);
    }

    protected override void OnLoaded(Change change)
    {
        _badge.OnLoaded(id, change.IsNew);
        if (change.IsCreation)
        {
            EventBuffer.TryNotify(CreatedKey);
            Announce<CollectionMemberCreatedEvent>(created => created.member = this);
        }
        UpgradeEvents.MaybeNotifyShards(quantity, change.OldShards, _nextLevel);
    }
}
