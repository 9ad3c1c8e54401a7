namespace Game.Live;

/// <summary>Stand-in: the notices that the platform sends. There is never one to read or to claim.</summary>
public sealed class GameAnnouncementService
{
    /// <summary>The event buffer's key for a change of either answer.</summary>
    public const string ChangedKey = "announcements.changed";

    public bool HasUnreadAnnouncements => false;

    public bool HasUnclaimedAnnouncements => false;

    public void Initialize() { }
}
