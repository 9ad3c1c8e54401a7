using Game.Framework;

namespace Game.Online.Resources;

/// <summary>Stand-in: gives one empty cache, instead of finding it among the server objects.</summary>
public sealed class ResourceCacheResolver : IServiceResolver<ResourceCache>
{
    private readonly ResourceCache _cache = new();

    public bool CanResolve() => true;

    public bool Exists() => true;

    public ResourceCache Resolve() => _cache;

    public void OnTeardown()
    {
    }
}
