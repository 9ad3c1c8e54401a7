namespace Game.Online.Platform;

/// <summary>How long a failed request to the platform rests before it is tried again.</summary>
public static class SubscribableConsts
{
    /// <summary>The pauses in seconds, by the number of failures before. The last one holds for all that follow.</summary>
    public static readonly int[] RETRY_DELAYS = [1, 2, 5, 10, 20];

    public static int DelayAfter(int retries) => RETRY_DELAYS[Math.Min(retries, RETRY_DELAYS.Length - 1)];
}
