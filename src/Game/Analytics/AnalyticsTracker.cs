/*
 * Turns each event into JSON text and passes it either straight to AnalyticsService or to a
 * persistent batch manager, whose expired batches go to that same service. The constructor wires
 * this route before it starts the manager. Changed and reverted settings both run through Apply,
 * which sets the manager's limits and can flush it.
 */
using Game.Online.Platform;
using static Game.Serialization.JsonSerializable;

namespace Game.Analytics;

/// <summary>The platform's analytics: it turns events into JSON and sends them, at once or in batches.</summary>
public sealed class AnalyticsTracker : IAnalyticsTracker
{
    private const string StorageKey = "analytics_event_batch";
    private const float HeartbeatSeconds = 1;

    private readonly PlatformService _platform;
    private readonly AnalyticsService _service;
    private readonly PersistentBatchManager<AnalyticsEventRequest> _batchManager;
    private readonly BatchSettings _defaultBatchSettings;

    public AnalyticsTracker(PlatformService platform, PlatformRequester requester, CoroutineService coroutineService,
        int batchTimeoutSeconds, int batchMaxSize)
    {
        _platform = platform;
        _service = new AnalyticsService(platform, requester);
        _defaultBatchSettings = new BatchSettings(batchTimeoutSeconds, batchMaxSize, HeartbeatSeconds);
        _batchManager = new(coroutineService, StorageKey, batchMaxSize, batchTimeoutSeconds, HeartbeatSeconds);
        // The handler is attached before Start, so a batch that expires as soon as the manager
        // runs already has a receiver.
        _batchManager.OnBatchExpired += _service.SendAnalyticsEventBatch;
        _batchManager.Start();
    }

    /// <summary>Raised for each event, with whether it is sent at once.</summary>
    public event Action<IAnalyticsEvent, bool>? Tracked;

    /// <summary>Null while the default settings hold.</summary>
    public BatchSettings? CustomSettings { get; private set; }

    public void TrackEvent(IAnalyticsEvent analyticsEvent, bool sendImmediately)
    {
        // The event becomes text right away, so later changes to the event object do not reach a
        // request that waits in the batch.
        var request = BuildRequest(analyticsEvent);
        if (sendImmediately)
            _service.SendAnalyticsEvent(request);
        else
            _batchManager.Add(request);
        // Listeners come last, so one that throws cannot keep the event from being sent or queued.
        Tracked?.Invoke(analyticsEvent, sendImmediately);
    }

    /// <summary>The settings shape the next batch. With <paramref name="flush"/>, the open one is sent now.</summary>
    public void UpdateBatchSettings(BatchSettings batchSettings, bool flush) => Apply(batchSettings, flush);

    /// <inheritdoc cref="UpdateBatchSettings"/>
    public void RevertBatchSettings(bool flush) => Apply(null, flush);

    private void Apply(BatchSettings? custom, bool flush)
    {
        // Null stands for the defaults: CustomSettings then reads null while the manager gets the
        // values from the constructor.
        CustomSettings = custom;
        var settings = custom ?? _defaultBatchSettings;
        _batchManager.SetCapacity(settings.MaxSize);
        _batchManager.SetTimeoutSeconds(settings.TimeoutSeconds);
        _batchManager.SetHeartbeat(settings.HeartbeatInterval);
        // The flush follows the setters, so the new limits are already in force when the open
        // batch goes out.
        if (flush)
            _batchManager.Flush();
    }

    private AnalyticsEventRequest BuildRequest(IAnalyticsEvent analyticsEvent)
    {
        using var stream = JsonSaveStream.Spawn();
        stream.Init(JsonSaveStream.JsonType.Object);
        analyticsEvent.Serialize(stream);
        // The pattern copies the shard into a local that can be passed by reference. It is written
        // after the event's own fields, and left out when the platform has none.
        if (_platform.Shard is { } shard)
            stream.Serialize("shard", ref shard);
        // The stream has to be concluded before its text is read.
        stream.Conclude();
        return new AnalyticsEventRequest(stream.ToString());
    }

    public readonly record struct BatchSettings(int TimeoutSeconds, int MaxSize, float HeartbeatInterval);
}
