using Game.Online.GameServer;

namespace Game.Online.Resources;

/// <summary>Finds the cache among the server objects, so that the service is the very object that replies update.</summary>
public sealed class ResourceCacheResolver : IServiceResolver<ResourceCache>
{
    public bool CanResolve() => ServiceManager.CanResolve<RootObjectStore>();

    public bool Exists() => ServiceManager.Exists<RootObjectStore>();

    public ResourceCache Resolve() => ServiceManager.Resolve<RootObjectStore>().GetOrCreate<ResourceCache>(ResourceCache.Id);

    public void OnTeardown() => ServiceManager.Remove(this);
}
