namespace Backend.Tests.Support;

/// <summary>A clock that is set by hand, in the unit in which commands and replies tell the time.</summary>
public sealed class ManualClock : TimeProvider
{
    /// <summary>Seconds since 1970.</summary>
    public double Now { get; set; } = 1_800_000_000;

    public override DateTimeOffset GetUtcNow() => DateTimeOffset.UnixEpoch.AddSeconds(Now);
}
