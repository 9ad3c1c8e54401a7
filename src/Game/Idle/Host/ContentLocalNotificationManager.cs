namespace Game.Idle;

/// <summary>Stand-in: reminds an absent player of goals that have completed by themselves. It schedules nothing.</summary>
public sealed class ContentLocalNotificationManager
{
    public void SetContent(Content serverContent, ContentSim clientContent) { }

    public void TeardownContent() { }

    public void OnSuspend() { }

    public void OnResume() { }
}
