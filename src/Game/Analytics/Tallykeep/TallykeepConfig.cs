namespace Game.Analytics.Tallykeep;

/// <summary>The settings of the publisher's event service.</summary>
public sealed class TallykeepConfig
{
    public const int MAX_EVENTS_PER_BATCH = 100;

    /// <summary>The service begins with a <see cref="DebugLogger"/>.</summary>
    public bool showDebugEvents;

    /// <summary>Replies go to the diagnostic sink.</summary>
    public bool showEventResponse;

    /// <summary>The uploader's state goes to the diagnostic sink.</summary>
    public bool showInternalLogs;

    /// <summary>Events go to the staging host.</summary>
    public bool isDevGame;

    public string appId = "APP ID";

    /// <summary>The signing key. Without one nothing is uploaded.</summary>
    public string appSecret = "";

    public string clientVersion = "INVALID";
    public string platform = "android";

    /// <summary>The store's share of a price, from 0 to 1.</summary>
    public float platformRevenueCutPercent;

    public string cachedEventsFilePath = Path.Combine(Runtime.Host.Folders.Data, "eventCache.dat");
    public int maxRetryTimeExponent = 6;

    /// <summary>The timeout of a request, in seconds.</summary>
    public int requestTimeOut = 30;

    /// <summary>Called for each event as it joins a batch.</summary>
    public Action<EventTable>? onBeforeSendEvent;

    /// <summary>How many events may wait for upload. It is never less than one batch.</summary>
    public int maxSavedCachedEvents { get; set => field = Math.Max(value, MAX_EVENTS_PER_BATCH); } = 100_000;
}
