namespace Game.Services;

/// <summary>Stand-in: the platform's analytics. It tells its listeners of each event and sends nothing.</summary>
public sealed class AnalyticsTracker
{
    public event Action<CoreEvent, bool>? Tracked;

    /// <summary>Null while the default settings hold.</summary>
    public BatchSettings? CustomSettings { get; private set; }

    public void TrackEvent(CoreEvent analyticsEvent, bool sendImmediately) => Tracked?.Invoke(analyticsEvent, sendImmediately);

    public void UpdateBatchSettings(BatchSettings settings, bool flush) => CustomSettings = settings;

    public void RevertBatchSettings(bool flush) => CustomSettings = null;

    public readonly record struct BatchSettings(int TimeoutSeconds, int MaxSize, float HeartbeatInterval);
}
