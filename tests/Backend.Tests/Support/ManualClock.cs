namespace Backend.Tests.Support;

public sealed class ManualClock : TimeProvider
{
    /// <summary>Seconds since 1970.</summary>
    public double Now { get; set; } = 1_800_000_000;

    public override DateTimeOffset GetUtcNow() => DateTimeOffset.UnixEpoch.AddSeconds(Now);
}
