using Tickwork;

namespace Game.Collection;

/// <summary>The player has an agent or a collector that this run of the game has not seen before.</summary>
public sealed class CollectionMemberCreatedEvent : IEvent
{
    public Type[] dispatchAs { get; } = [typeof(CollectionMemberCreatedEvent)];

    public ICollectionMember? member { get; set; }

    public void OnReturnToPool() => member = null;
}
