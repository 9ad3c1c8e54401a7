using Tickwork;

namespace Game.Collection;

/// <summary>The player has a costume that this run of the game has not seen before.</summary>
public sealed class CostumeCreatedEvent : IEvent
{
    public Type[] dispatchAs { get; } = [typeof(CostumeCreatedEvent)];

    public Costume? costume { get; set; }

    public void OnReturnToPool() => costume = null;
}
