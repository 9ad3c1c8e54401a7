using System.Collections;
using Game.Bundles;
using Game.Collection;
using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Resources;

namespace Game.IdleScreen;

/// <summary>
/// Holds the bundles of the rooms and agents of one stage, and swaps single ones when a room is upgraded or an agent changes
/// clothes.
/// </summary>
public sealed class IdleRoomLoader
{
    public const string CoroutineKey = "IdleLoader.Extra";

    /// <summary>The clockwork heron, which is part of every office and not among the office's agents.</summary>
    private const string HeronSymbol = "agent.zinnow";

    private readonly List<LoadWithId> _extraLoads = [];

    /// <summary>The office, then the generators.</summary>
    private GeneratorLoadInfo[] _loadOps = [];
    private RoomAgentLoad? _roamingAgentLoad;

    public int GeneratorCount => Math.Max(0, _loadOps.Length - 1);

    public GeneratorLoadInfo? GetOfficeInfo() => _loadOps.FirstOrDefault();

    public GeneratorLoadInfo GetGeneratorInfo(int generatorIndex) => _loadOps[generatorIndex + 1];

    public bool HasGenerator(long archetypeId) => Array.Exists(_loadOps, room => room.generatorId == archetypeId);

    /// <summary>Whether the first figure of this agent in a room is flipped; null if it stands in none.</summary>
    public bool? HasAgent(long archetypeId) =>
        _loadOps.SelectMany(room => room.agentOps).FirstOrDefault(load => load.archetype?.id == archetypeId)?.flip;

    /// <summary>Ends when every load has ended, whether well or badly.</summary>
    public IEnumerator LoadAssets(Content serverContent)
    {
        if (serverContent is not { Generators.Length: > 0, Archetype: { } operation })
            yield break;

        Unload();
        _roamingAgentLoad = serverContent.floatingAd is { agentId: > 0 } ad ? GetRoamingAgentLoad(ad.agentId) : null;
        var office = new GeneratorLoadInfo(operation.officePrefab)
        {
            agentOps = [.. operation.officeAgentIds.Select((id, place) =>
                WorkplaceOf(id, serverContent) is null ? LoadAgent(id, flip: place == 0) : EmptyPlace())],
        };
        _loadOps = [office, .. serverContent.Generators.Select(generator => LoadRoom(generator, serverContent))];

        while (!Array.TrueForAll(_loadOps, room => room.IsDone))
            yield return null;
    }

    public void HandleGeneratorLevelUp(GeneratorArchetype archetype, int level)
    {
        var wanted = archetype.GetRoomPrefab(level);
        if (Array.Find(_loadOps, room => room.generatorId == archetype.id) is not { } room || Equals(wanted, room.WantedRoom))
            return;

        room.WantedRoom = wanted;
        RemoveExtraLoads(archetype.id);
        StartExtraLoad(archetype.id, wanted?.Load(), room.ReplaceRoom);
    }

    /// <summary>Changes the agent's clothes in every place where it stands.</summary>
    public void HandleEquipCostume(Agent agent)
    {
        RemoveExtraLoads(agent.id);
        foreach (var load in _loadOps.SelectMany(room => room.agentOps).Append(_roamingAgentLoad))
        {
            if (load?.archetype?.id == agent.id)
                StartExtraLoad(agent.id, LoadSkeleton(agent.Visuals, load.flip), load.ReplaceOp);
        }
    }

    public void Unload()
    {
        foreach (var room in _loadOps)
            room.Unload();
        _roamingAgentLoad?.Unload();
        (_loadOps, _roamingAgentLoad) = ([], null);

        _extraLoads.ForEach(load => load.op.Unload());
        _extraLoads.Clear();
    }

    /// <summary>
    /// The generator at which the agent stands: only the first that it helps, so that nobody is seen twice in one building. Null if
    /// it helps none, and for the first agent of the office and the heron, who are at home there.
    /// </summary>
    private static Generator? WorkplaceOf(long agentId, Content building) =>
        building.Archetype?.officeAgentIds.FirstOrDefault() == agentId
        || ResourceCache.Current.GetCached(agentId)?.full_resource_symbol == HeronSymbol
            ? null
            : Array.Find(building.Generators, generator => generator.Archetype?.associatedAgents.Contains(agentId) is true);

    private static RoomAgentLoad EmptyPlace() => new(loadOp: null, archetype: null, flip: false);

    private static RoomAgentLoad GetRoamingAgentLoad(long agentId) =>
        LoadAgent(agentId, flip: false, "GetRoamingAgentLoad failed to find roaming agent");

    private static RoomAgentLoad LoadAgent(long agentId, bool flip, string complaint = "A room failed to find its agent")
    {
        var archetype = ResourceCache.Current.GetCached(agentId) as AgentArchetype;
        var op = LoadSkeleton(RootObjectStore.Held<Agent>(agentId)?.Visuals ?? archetype, flip);
        if (op is null)
            Log.Error($"{complaint} {agentId}");
        return new RoomAgentLoad(op, archetype, flip);
    }

    private static AssetBundleLoadAssetOperation? LoadSkeleton(IAgentVisuals? visuals, bool flip) =>
        (flip ? visuals?.LowResFlip : visuals?.LowResSpine) is { } name ? new AssetBundleReference(name).Load() : null;

    private GeneratorLoadInfo LoadRoom(Generator generator, Content building)
    {
        var level = RootObjectStore.Held<GeneratorUpgrade>(generator.ArchetypeId)?.level ?? 1;
        return new GeneratorLoadInfo(generator.Archetype?.GetRoomPrefab(level))
        {
            generatorId = generator.ArchetypeId,
            IsEmpty = generator.Units == 0,
            agentOps = [.. (generator.Archetype?.associatedAgents ?? []).Select(id =>
                WorkplaceOf(id, building) == generator ? LoadAgent(id, flip: false) : EmptyPlace())],
            roamingAgentOp = _roamingAgentLoad,
        };
    }

    private void StartExtraLoad(long targetId, AssetBundleLoadAssetOperation? op, Action<AssetBundleLoadAssetOperation> apply)
    {
        if (op is null)
            return;

        _extraLoads.Add(new LoadWithId(targetId, op, apply));
        var routines = ServiceManager.Resolve<CoroutineService>();
        routines.StopAll(CoroutineKey);
        routines.StartNew(CoroutineKey, WaitForExtraLoads());
    }

    private void RemoveExtraLoads(long targetId)
    {
        foreach (var load in _extraLoads.FindAll(load => load.targetId == targetId))
        {
            load.op.Unload();
            _extraLoads.Remove(load);
        }
    }

    private IEnumerator WaitForExtraLoads()
    {
        while (_extraLoads.Count > 0)
        {
            while (_extraLoads.Find(load => load.op.IsDone) is { } arrived)
            {
                _extraLoads.Remove(arrived);
                arrived.Apply(arrived.op);
            }

            yield return null;
        }
    }

    /// <summary>A replacement on its way, for the generator or the agent of that id.</summary>
    private sealed record LoadWithId(
        long targetId, AssetBundleLoadAssetOperation op, Action<AssetBundleLoadAssetOperation> Apply);
}
