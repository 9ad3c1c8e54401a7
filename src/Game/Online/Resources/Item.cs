using Game.Framework;
using Game.Online.GameServer;
using Game.Serialization;

namespace Game.Online.Resources;

/// <summary>Something in the player's inventory. It has the id of its definition, which it fetches as it loads.</summary>
public abstract class Item<T> : RootObject, IResourceCallback where T : Resource
{
    public int quantity;

    /// <summary>Null until it has been fetched.</summary>
    public T? Archetype { get; protected set; }

    public virtual void OnResourceFetched(Resource? resource) => Archetype ??= resource as T;

    public void EnsureResource()
    {
        if (Archetype is null)
            ServiceManager.Resolve<ResourceCache>().FetchById(id, this);
    }

    protected override void SerializeFields(IStreamSerializer s)
    {
        s.Serialize("quantity", ref quantity);
        EnsureResource();
    }
}
