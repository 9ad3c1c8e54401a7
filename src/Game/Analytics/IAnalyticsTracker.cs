namespace Game.Analytics;

/// <summary>Takes events to the platform's reports.</summary>
public interface IAnalyticsTracker
{
    /// <param name="sendImmediately">Otherwise it waits in a batch, which outlasts the program.</param>
    void TrackEvent(IAnalyticsEvent analyticsEvent, bool sendImmediately);
}
