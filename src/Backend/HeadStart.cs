namespace Backend;

/// <summary>Where a new player begins, for tests and tools that look at the middle of the game.</summary>
/// <param name="At">The id of a stage, such as "glasshouse". The agents that earlier stages' goals bring are there.</param>
/// <param name="Owning">Rewards and levels, by id: "500 brass, 20 wick, odo level 3, festival_hat level 1".</param>
public sealed record HeadStart(string? At = null, string Owning = "")
{
    /// <summary>How many goals of each slot count as claimed. Of their rewards, only the agents are there.</summary>
    public int[] Claimed { get; init; } = [];

    /// <summary>Whether every generator of the stage is bought and automated.</summary>
    public bool IsAutomated { get; init; }

    /// <summary>Whether tutorials run as they do for a real player. Otherwise they count as completed.</summary>
    public bool WithTutorials { get; init; }

    /// <summary>Whether story scenes play as they do for a real player. Otherwise they count as seen.</summary>
    public bool WithStory { get; init; }

    /// <summary>Which live events the player meets. By default none, so that no event's popup gets in the way.</summary>
    public HeadStartEvents Events { get; init; }
}

public enum HeadStartEvents
{
    None,

    /// <summary>The starter event counts as claimed.</summary>
    Recurring,

    /// <summary>Events come as for a real player.</summary>
    All,
}
