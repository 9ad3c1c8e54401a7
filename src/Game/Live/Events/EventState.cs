namespace Game.Live;

/// <summary>What the game has to show of live events at the moment.</summary>
public enum EventState
{
    None = 0,
    AnnouncePhase = 1,
    MainPhase = 2,

    /// <summary>An event is over, and its rewards wait to be claimed.</summary>
    Complete = 3,
}
