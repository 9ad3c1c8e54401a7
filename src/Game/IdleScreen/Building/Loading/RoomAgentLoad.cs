using Engine.Skeletons;
using Game.Bundles;
using Game.Collection;
using Game.Online.GameServer;

namespace Game.IdleScreen;

/// <summary>The skeleton of one agent in one room.</summary>
public sealed class RoomAgentLoad(AssetBundleLoadAssetOperation? loadOp, AgentArchetype? archetype, bool flip)
{
    public event Action? OnAssetChanged;

    public AssetBundleLoadAssetOperation? loadOp { get; private set; } = loadOp;

    /// <summary>Null if the server has named an agent that it does not know.</summary>
    public AgentArchetype? archetype { get; } = archetype;

    /// <summary>Whether it is the mirrored skeleton.</summary>
    public bool flip { get; } = flip;

    /// <summary>Null until it has arrived, and if it never does.</summary>
    public Skeleton? Skeleton => loadOp?.GetAsset<Skeleton>();

    public bool IsAgentOwned => archetype is not null && RootObjectStore.Held<Agent>(archetype.id) is not null;

    public void ReplaceOp(AssetBundleLoadAssetOperation op)
    {
        Unload();
        loadOp = op;
        OnAssetChanged?.Invoke();
    }

    public void Unload()
    {
        loadOp?.Unload();
        loadOp = null;
    }
}
