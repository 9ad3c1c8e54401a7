namespace Game.IdleScreen;

/// <summary>The orders that callers give to <see cref="WaitForIdleService.Wait"/>. The lowest runs first.</summary>
public static class WaitForIdleOrder
{
    public const int WelcomeBack = 0, Announcement = 1, EventAnnouncement = 2;
}
