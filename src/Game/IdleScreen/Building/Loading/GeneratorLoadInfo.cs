using Game.Bundles;

namespace Game.IdleScreen;

/// <summary>What one room needs from the bundles: its template and its agents.</summary>
public sealed class GeneratorLoadInfo(AssetBundleReference? room)
{
    public event Action? OnRoomChanged;

    /// <summary>The id of the generator's archetype; 0 for the office.</summary>
    public long generatorId { get; init; }

    /// <summary>The template that was last asked for. It may still be on its way.</summary>
    public AssetBundleReference? WantedRoom { get; set; } = room;

    public AssetBundleLoadAssetOperation? roomOp { get; private set; } = room?.Load();

    public RoomAgentLoad[] agentOps { get; init; } = [];

    /// <summary>All rooms share it, so it is not this one's to unload.</summary>
    public RoomAgentLoad? roamingAgentOp { get; init; }

    /// <summary>The room is not built yet. It is loaded all the same, to be there the moment it is bought.</summary>
    public bool IsEmpty { get; set; }

    public AssetBundleLoadAssetOperation? CurrentRoomOp => IsEmpty ? null : roomOp;

    public bool IsDone => roomOp is not { IsDone: false }
        && roamingAgentOp?.loadOp is not { IsDone: false }
        && Array.TrueForAll(agentOps, agent => agent.loadOp is not { IsDone: false });

    public RoomAgentLoad? GetAgent(int index) => IsEmpty ? null : agentOps.ElementAtOrDefault(index);

    public RoomAgentLoad? GetRoamingAgent() => roamingAgentOp;

    public void ReplaceRoom(AssetBundleLoadAssetOperation op)
    {
        roomOp?.Unload();
        roomOp = op;
        OnRoomChanged?.Invoke();
    }

    public void Unload()
    {
        roomOp?.Unload();
        roomOp = null;
        foreach (var agent in agentOps)
            agent.Unload();
    }
}
