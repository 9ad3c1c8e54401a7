using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Serialization;
using Game.Ui.UISystem;

namespace Game.Collection;

/// <summary>A named group of agents, costumes or collectors: one page of a display case.</summary>
[RootObjectStore.Register("set_archetype")]
public class SetArchetype : Resource
{
    public string name = "";
    public string description = "";
    public ImageRef? background;

    /// <summary>The members' definitions, in the order in which they are shown.</summary>
    public long[] member_ids = [];

    public int MemberCount => member_ids.Length;

    public int OwnedMemberCount => CollectionUtils.CountOwned(member_ids);

    public bool IsOwned(int index) => CollectionUtils.IsOwned(member_ids[index]);

    public void FetchMemberArchetypes(Action next)
    {
        foreach (var memberId in member_ids)
            ResourceCache.Current.FetchById(memberId, null);
        ResourceCache.Current.WaitForComplete(next);
    }

    /// <summary>Null until it has been fetched.</summary>
    public ICollectionMemberArchetype? TryGetMemberArchetype(int index) =>
        ResourceCache.Current.GetCached(member_ids[index]) as ICollectionMemberArchetype;

    /// <summary>The set that another object's record describes among its own keys, if it does.</summary>
    internal static SetArchetype? ReadInline(IStreamSerializer s)
    {
        if (!s.isLoading || s.GetValue("member_ids") is null)
            return null;

        var set = new SetArchetype();
        set.SerializeFields(s);
        return set;
    }

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.Serialize("name", ref name);
        s.Serialize("description", ref description);
        s.Serialize("background", ref background);
        s.SerializeArray("member_ids", ref member_ids);
    }
}

/// <summary>A set of collectors.</summary>
[RootObjectStore.Register("collector_set_archetype")]
public sealed class CollectorSetArchetype : SetArchetype;
