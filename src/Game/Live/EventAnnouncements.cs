using Game.Idle;

namespace Game.Live;

/// <summary>Stand-in: tells the player once of each live event. It never has one to tell of.</summary>
public sealed class EventAnnouncements
{
    public EventAnnouncements(ActiveEventService events, TickworkService simulation) { }

    public void Start() { }
}
