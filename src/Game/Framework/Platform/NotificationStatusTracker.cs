namespace Game.Framework;

/// <summary>Whether the system lets the game show notifications.</summary>
public static class NotificationStatusTracker
{
    /// <summary>A desktop asks for no permission, and does not tell a program when it hides its notifications.</summary>
    public static bool AreNotificationsEnabled() => true;
}
