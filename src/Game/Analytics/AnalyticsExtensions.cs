using Game.Online.Platform;

namespace Game.Analytics;

/// <summary>Lets an event be reported in the line that builds it.</summary>
public static class AnalyticsExtensions
{
    public static void Track(this IAnalyticsEvent analyticsEvent) =>
        ServiceManager.Find<PlatformService>()?.Analytics.TrackEvent(analyticsEvent, sendImmediately: false);
}
