using Game.Online.GameServer;
using Game.Serialization;

namespace Game.Online.Resources;

/// <summary>A player's object with an id of its own. It names its definition once, and fetches it as it loads.</summary>
public abstract class Collectible<T> : RootObject, IResourceCallback where T : Resource
{
    public long archetype_id;

    /// <summary>Null until it has been fetched.</summary>
    public T? Archetype { get; protected set; }

    public virtual void OnResourceFetched(Resource? resource) => Archetype = resource as T;

    public void EnsureResource()
    {
        if (Archetype is null)
            ResourceCache.Current.FetchById(archetype_id, this);
    }

    protected override void SerializeFields(IStreamSerializer s)
    {
        if (s.Serialize("archetype_id", ref archetype_id))
            EnsureResource();
    }
}
