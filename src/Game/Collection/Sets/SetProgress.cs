using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Serialization;

namespace Game.Collection;

/// <summary>A set that the player is collecting. It has the set's id, and keeps the first definition that it gets.</summary>
[RootObjectStore.Register("set_progress")]
public sealed class SetProgress : RootObject, IResourceCallback
{
    public SetArchetype? Archetype { get; private set; }

    public void OnResourceFetched(Resource? resource) => Archetype ??= resource as SetArchetype;

    protected override void SerializeFields(IStreamSerializer s)
    {
        if (Archetype is not null)
            return;

        ResourceCache.Current.FetchById(id, this);
        Archetype ??= SetArchetype.ReadInline(s);
    }
}
