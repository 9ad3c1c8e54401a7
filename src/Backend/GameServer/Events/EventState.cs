using Backend.GameServer.State;

namespace Backend.GameServer.Events;

/// <summary>Which events a player has met. One that is being played is an operation with an end.</summary>
[Stored("events")]
internal sealed class EventState
{
    /// <summary>The time until which the starter event waits to be entered; null before it has opened.</summary>
    public double? StarterOfferEndsAt { get; set; }

    public bool HasClaimedStarter { get; set; }

    /// <summary>The time since which the recurring events have been open to the player; null before that.</summary>
    public double? QualifiedAt { get; set; }

    /// <summary>The editions that are entered and not yet claimed: at most one of each event.</summary>
    public List<RaceEntry> Entries { get; init; } = [];

    /// <summary>The ids of all claimed editions.</summary>
    public HashSet<string> ClaimedRaces { get; init; } = [];
}

/// <summary>A player's part in one edition of a recurring event.</summary>
internal sealed record RaceEntry(string RaceId, long OperationId)
{
    /// <summary>Whether the client has been told that the first threshold is passed.</summary>
    public bool HasEarnedPrize { get; set; }

    /// <summary>The rank at the end, fixed the first time that the player is seen after it.</summary>
    public long? FinalRank { get; set; }
}
