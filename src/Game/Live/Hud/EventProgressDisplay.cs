namespace Game.Live;

/// <summary>Stand-in: the score of a running event, in the place of the building's sign. It never shows.</summary>
public sealed class EventProgressDisplay : Component
{
    public void SubscribeToTickworkEvents() { }
}
