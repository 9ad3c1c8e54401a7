namespace Game.Online.Platform.Realtime;

/// <summary>Why the messaging service did not do what was asked for one channel.</summary>
public sealed record RealtimeError(string Channel, string Description)
{
    private readonly DateTime _time = Time.UtcNow;

    public override string ToString() => $"Desc: {Description}, Channel: {Channel}, Time: {PlatformTime.Format(_time)}";
}
