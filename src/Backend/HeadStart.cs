namespace Backend;

/// <summary>Where a new player begins, for tests and tools that look at the middle of the game.</summary>
/// <param name="At">The id of a stage, such as "glasshouse". The agents that earlier stages' goals bring are there.</param>
/// <param name="Owning">Rewards and levels, by id: "500 brass, 20 wick, odo level 3, festival_hat level 1".</param>
public sealed record HeadStart(string? At = null, string Owning = "")
{
    /// <summary>
    /// The goals that are up, by id: "1.4, 3.9". Those before them in their slots count as claimed, and of their rewards only
    /// the agents are there. With "2 done" all of the second slot are claimed. A slot that is not named is at its first goal.
    /// </summary>
    public string Goals { get; init; } = "";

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
