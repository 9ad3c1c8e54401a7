namespace Backend.GameServer.State;

/// <summary>What the server remembers of the time at which a player has played. Times are seconds since 1970.</summary>
internal sealed class PlayerClock
{
    public const double FullAllowance = TimeSpan.SecondsPerDay;

    /// <summary>The latest time of any request since the last log-in.</summary>
    public double Latest { get; set; }

    /// <summary>The time from which the clock was set back, until it has passed that again.</summary>
    public double? SetBackFrom { get; set; }

    /// <summary>How many seconds of production the player may still be paid ahead of the clock.</summary>
    public double Allowance { get; set; } = FullAllowance;
}
