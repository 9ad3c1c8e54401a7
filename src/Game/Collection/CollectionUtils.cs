using Game.Online.GameServer;

namespace Game.Collection;

/// <summary>Whether the player has the agent, costume or collector of a definition.</summary>
public static class CollectionUtils
{
    public static bool IsOwned(RootObjectStore store, long archetypeId) =>
        store.Get<Agent>(archetypeId) is not null
        || store.Get<Costume>(archetypeId) is not null
        || store.Get<Collector>(archetypeId) is not null;

    public static bool IsOwned(long archetypeId) => IsOwned(ServiceManager.Resolve<RootObjectStore>(), archetypeId);

    public static int CountOwned(IEnumerable<long> archetypeIds) => archetypeIds.Count(IsOwned);
}
