using Game.Online.GameServer;
using Game.Serialization;

namespace Game.Online.Resources;

/// <summary>Something in the player's inventory. It has the id of its definition, which it fetches as it loads.</summary>
public abstract class Item<T> : RootObject, IResourceCallback where T : Resource
{
    public int quantity;

    private long _revision;

    /// <summary>Null until it has been fetched.</summary>
    public T? Archetype { get; protected set; }

    public virtual void OnResourceFetched(Resource? resource) => Archetype ??= resource as T;

    public void EnsureResource()
    {
        if (Archetype is null)
            ResourceCache.Current.FetchById(id, this);
    }

    /// <summary>Replies and realtime messages overtake each other: a record older than the last one is passed over.</summary>
    public override void Serialize(IStreamSerializer s)
    {
        var revision = _revision;
        if (s.isLoading && s.Serialize("revision", ref revision) && revision < _revision)
            return;

        _revision = revision;
        base.Serialize(s);
    }

    protected override void SerializeFields(IStreamSerializer s)
    {
        s.Serialize("quantity", ref quantity);
        EnsureResource();
    }
}
