/*
 * Implements both SDK interfaces with methods that do nothing, so callers need no special case for
 * the desktop. Only CheckDependencies acts: its positive answer lets FirebaseAnalyticsManager
 * become ready, after which the calls forwarded here simply end.
 */
using Game.Online.Platform.Payments;

namespace Game.Analytics;

/// <summary>The attribution and usage statistics of the desktop game: it accepts every call and keeps nothing.</summary>
public sealed class DiscardingSdk : IAttributionSdk, IMobileAnalyticsSdk
{
    /// <summary>
    /// The answer is given inside the background work, so a caller must expect it on another
    /// thread. The returned true only completes the work, and the second callback ignores it.
    /// </summary>
    public void CheckDependencies(Action<DependencyStatus> answer) => Runtime.Work.Run(_ =>
    {
        answer(DependencyStatus.Available);
        return System.Threading.Tasks.Task.FromResult(true);
    }, _ => { });

    public void SetUserId(string id) { }

    public void SetCrashReporterUserId(string id) { }

    public void SetUserProperty(string name, string value) { }

    public void LogEvent(string name, params (string Name, object Value)[] parameters) { }

    public void SetLogLevel(int level) { }

    public void SetCustomUserId(string id) { }

    public void RegisterForAdNetworkAttribution() { }

    public void Initialize() { }

    public void Event(string name, IReadOnlyDictionary<string, string>? attributes = null) { }

    public void AdRevenue(AdRevenue revenue) { }

    public void InAppPurchase(StoreDelivery purchase, bool isRestored) { }
}
