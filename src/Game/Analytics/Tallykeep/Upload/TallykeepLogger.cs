using System.Collections;
using Game.Analytics.Core;
using Game.Serialization;

namespace Game.Analytics.Tallykeep;

/// <summary>
/// Uploads events in signed batches, one at a time, and waits longer after each failure. An event stays in the cache file until
/// it has been delivered or refused. Without a host and a key, events are only kept in memory.
/// </summary>
public sealed partial class TallykeepLogger : Tallykeep.Logger
{
    private const float ShortestRetryTime = 5;
    private const float StatusSeconds = 2;

    /// <summary>Waiting to be sent, oldest first.</summary>
    private readonly List<EventTable> _cachedEvents = [];

    /// <summary>The batch that is under way.</summary>
    private readonly List<EventTable> _pendingEvents = [];

    private readonly List<Task> _tasks = [];
    private readonly string _tallykeepUrl;
    private TallykeepRequest _cachedEventsRequest = new("INVALID", []);
    private Task? _sending;
    private int _retryExponent;

    public TallykeepLogger()
    {
        _tallykeepUrl = config.isDevGame ? TALLYKEEP_DEV_URL : TALLYKEEP_PROD_URL;
        string[] required = [config.appId, config.appSecret, config.clientVersion, config.platform];
        if (required.Any(string.IsNullOrEmpty) || !WebRequestExtensions.IsSafeAddress(_tallykeepUrl))
            return;

        LoadCachedEvents();
        _tasks.Add(new Task(SendCachedEventsLoop()));
        _tasks.Add(new Task(EndOfFrameLoop()));
        if (config.showInternalLogs)
            _tasks.Add(new Task(StatusCheckLoop()));
        ConnectionTester.StartConnectionPolling();
    }

    public static string TALLYKEEP_PROD_URL => UrlOn("tallykeep_host");

    public static string TALLYKEEP_DEV_URL => UrlOn("tallykeep_dev_host");

    /// <summary>The seconds to wait before the next batch.</summary>
    public float RetryTime => ShortestRetryTime * MathF.Pow(2, Math.Max(0, _retryExponent));

    /// <summary>Whether the reply says that the batch will never be accepted.</summary>
    public static bool AuthOrSuccessFailed(string? response) =>
        Json.Deserialize(response ?? "") is ArrayDict reply
        && reply.ContainsKey("authentication") && reply.ContainsKey("success")
        && (reply["authentication"] is false || reply["success"] is false);

    public override void LogEvent(TallykeepEvent tallykeepEvent) => CacheEvent(GetEventData(tallykeepEvent));

    public void CacheEvent(EventTable data)
    {
        _cachedEvents.Add(data);
        SaveCachedEventsToDisk();
    }

    /// <summary>Signs each event that has no signature yet, so that one which is sent again keeps its first.</summary>
    public EventTable CreateBatchDataFromEvents(List<EventTable> events)
    {
        foreach (var data in events.Where(each => each.GetValueOrDefault(HMACAuthenticator.SignatureKey) is null))
            HMACAuthenticator.SignData(data, config.appSecret);
        return new EventTable { ["events"] = events.ConvertAll(data => data.AsTexts()) }.Stamp(config);
    }

    protected internal override void Detach()
    {
        if (_tasks.Count == 0)
            return;

        _tasks.ForEach(task => task.Stop());
        _sending?.Stop();
        ConnectionTester.StopConnectionPolling();
        SaveNow();
    }

    private static string UrlOn(string hostSetting) => $"{ConfigDatabase.Find(hostSetting)?.TrimEnd('/')}/api/events/";

    private IEnumerator SendCachedEventsLoop()
    {
        while (true)
        {
            yield return Wait.Until(() => _isLoaded && _cachedEvents.Count > 0 && _cachedEventsRequest.isDone);
            yield return Wait.Seconds(RetryTime);
            if (ConnectionTester.isConnected && !deferSendingEvents)
                SendBatch();
        }
    }

    private void SendBatch()
    {
        _pendingEvents.AddRange(_cachedEvents.Take(TallykeepConfig.MAX_EVENTS_PER_BATCH));
        _cachedEvents.RemoveRange(0, _pendingEvents.Count);
        _cachedEvents.RemoveRange(0, Math.Max(0, _cachedEvents.Count - config.maxSavedCachedEvents));
        foreach (var data in _pendingEvents)
            Guard.Raise(BeforeSendEventData, data);

        _cachedEventsRequest = new TallykeepRequest($"{_tallykeepUrl}logBatchEvent/", CreateBatchDataFromEvents(_pendingEvents))
        {
            onResponseCallback = OnRequestResponse,
        };
        _sending = new Task(_cachedEventsRequest.Send(config));
        SaveCachedEventsToDisk();
    }

    private void OnRequestResponse(string response, WebRequestStatus status, EventTable data, string? error)
    {
        if (config.showEventResponse)
            LogInternal(response);

        if (AuthOrSuccessFailed(response) || (status == WebRequestStatus.Success && string.IsNullOrEmpty(error)))
        {
            _retryExponent = 0;
            SaveCachedEventsToDisk();
        }
        else
        {
            _retryExponent = Math.Min(_retryExponent + 1, config.maxRetryTimeExponent);
            _cachedEvents.InsertRange(0, _pendingEvents);
        }

        _pendingEvents.Clear();
    }

    private IEnumerator StatusCheckLoop()
    {
        while (true)
        {
            yield return Wait.Seconds(StatusSeconds);
            LogInternal($"connected: {ConnectionTester.isConnected}, cached: {_cachedEvents.Count}, "
                + $"idle: {_cachedEventsRequest.isDone}");
        }
    }
}
