using Game.Serialization;

namespace Game.Online.Resources;

/// <summary>The id of a definition, and the definition itself as soon as it has been fetched.</summary>
public class ResourceFetcher<T> : IResourceCallback where T : Resource
{
    private long _resourceId;
    private T? _resource;

    /// <summary>Setting another id forgets the definition and fetches the new one.</summary>
    public long ResourceId
    {
        get => _resourceId;
        set
        {
            if (_resourceId == value)
                return;

            _resourceId = value;
            Refetch();
        }
    }

    public T? GetResource() => _resource;

    public void EnsureResource()
    {
        if (_resource is null)
            DoFetchWithCallback(this);
    }

    public void DoFetchWithCallback(IResourceCallback callback) =>
        ResourceCache.Current.FetchById(_resourceId, callback);

    public virtual void OnResourceFetched(Resource? resource)
    {
        // The answer for an earlier id can come after that for the current one.
        if (_resource?.id != _resourceId || resource?.id == _resourceId)
            _resource = resource as T;
    }

    /// <summary>Binds the id to a key, and fetches the definition if it is not the one held.</summary>
    public bool SerializeResourceId(IStreamSerializer s, string key)
    {
        var handled = s.Serialize(key, ref _resourceId);
        if (handled && _resource?.id != _resourceId)
            Refetch();
        return handled;
    }

    private void Refetch()
    {
        _resource = null;
        EnsureResource();
    }
}
