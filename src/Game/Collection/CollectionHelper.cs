using Game.Online.GameServer;

namespace Game.Collection;

/// <summary>The way from a member of either kind to its definition, and back.</summary>
public static class CollectionHelper
{
    public static void GetArchetypeFromCollectionMember(
        ICollectionMember? member, out ICollectionMemberArchetype? memberArchetype) =>
        memberArchetype = (member as ICollectionMember<ICollectionMemberArchetype>)?.Archetype;

    public static void GetCollectionMemberFromArchetype(
        ICollectionMemberArchetype memberArchetype, out ICollectionMember? member)
    {
        var id = memberArchetype.SerializationID;
        member = RootObjectStore.Held<Agent>(id) ?? (ICollectionMember?)RootObjectStore.Held<Collector>(id);
    }
}
