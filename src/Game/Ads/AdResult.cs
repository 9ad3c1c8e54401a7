namespace Game.Ads;

/// <summary>How the showing of a rewarded ad has ended.</summary>
public enum AdResult
{
    NotReady = 0,
    ClientError = 1,
    Failed = 2,
    Skipped = 3,
    Finished = 4,
}
