using Game.Online.Resources;
using Game.Serialization;

namespace Game.Idle;

/// <summary>A server object's pointer to a definition: the id at once, the definition when the cache has it.</summary>
public sealed class LinkedResource<T> : IResourceCallback where T : Resource
{
    private long _id;

    /// <summary>0 points at nothing.</summary>
    public long Id => _id;

    public T? Resource { get; private set; }

    public bool Serialize(string key, IStreamSerializer s)
    {
        var previous = _id;
        if (!s.Serialize(key, ref _id))
            return false;
        if (_id != previous)
            Resource = null;
        EnsureResource();
        return true;
    }

    public void EnsureResource()
    {
        if (Resource is null && _id != 0)
            ResourceCache.Current.FetchById(_id, this);
    }

    public void OnResourceFetched(Resource? resource)
    {
        // The answer to an earlier id may come after the link has moved on.
        if (resource?.id == _id)
            Resource = resource as T;
    }
}
