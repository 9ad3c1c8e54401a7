using Game.Online.Resources;
using Game.Serialization;

namespace Game.Rewards.Core.Loot;

/// <summary>So many of something that the player gets or can get. It fetches the definition as it loads.</summary>
public class Reward : ISerializable, IResourceCallback
{
    public long resource_id;
    public int quantity;

    /// <summary>Null until it has been fetched, and for a definition that cannot be shown.</summary>
    public IDisplayableResource? Resource { get; set; }

    public virtual void Serialize(IStreamSerializer s)
    {
        if (s.Serialize("resource_id", ref resource_id))
            EnsureResource();
        s.Serialize("quantity", ref quantity);
    }

    public virtual void OnResourceFetched(Resource? fetched) => Resource = fetched as IDisplayableResource;

    public void EnsureResource()
    {
        if (resource_id != 0 && Resource is null)
            ResourceCache.Current.FetchById(resource_id, this);
    }
}
