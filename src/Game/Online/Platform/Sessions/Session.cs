namespace Game.Online.Platform.Sessions;

/// <summary>When a player was last seen.</summary>
/// <param name="Heartbeat">In seconds since 1970; 0 for somebody the platform does not know.</param>
public sealed record Session(long Heartbeat)
{
    public static long CurrentTimeSeconds => Time.Clock.GetUtcNow().ToUnixTimeSeconds();

    public long LastSeenMinutes { get; } = (CurrentTimeSeconds - Heartbeat) / 60;
}

public sealed record SessionHeartbeat(long gt, long heartbeat);

public sealed class MultiOnlineStatusesResponse
{
    public List<SessionHeartbeat> statuses = [];

    public Dictionary<long, long> ToDictionary() => statuses.ToLatest(status => status.gt, status => status.heartbeat);
}
