using Game.Online.GameServer;
using Game.Online.GameServer.Account;
using Game.Online.Resources;
using Game.Rewards;
using Game.Serialization;

namespace Game.Collection;

/// <summary>The definition of an <see cref="Agent"/>. As a reward or a price, it stands for the agent's shards.</summary>
[RootObjectStore.Register("agent_archetype")]
public sealed class AgentArchetype : PersonaArchetype, IShardedRewardArchetype, IContentSpecificArchetype, IConsumableResource
{
    private string _shortName = "";
    private long _contentId;
    private int _unlockStage = -1;

    public override string ShortName => _shortName;

    public override int UnlockStage => _unlockStage;

    private Agent? Owned => RootObjectStore.Held<Agent>(id);

    public long GetContentArchetypeId() => _contentId;

    public int GetCurrentAmount(Character? owner) => Owned?.quantity ?? 0;

    public ShardState GetShardState() => ShardState.Of(Owned);

    public override RootObject? TryGetUnlock() => Owned is { } agent && agent.ClaimJustAdded() ? agent : null;

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.Serialize("short_name", ref _shortName);
        s.Serialize("content_id", ref _contentId);
        s.Serialize("unlock_stage", ref _unlockStage);
    }
}
