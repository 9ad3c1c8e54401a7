namespace Game.Live;

/// <summary>Stand-in: the time that a running event has left. It never shows.</summary>
public sealed class EventHUDTimer : Component
{
    public void Subscribe() { }
}
