/*
 * Holds back calls to the mobile analytics SDK until its dependency check has succeeded. Init
 * clears the shared fields and starts the check, whose answer stores the SDK in _app and runs the
 * action waiting in _onInit. Events and user properties pass through
 * TryResolveWithFirebaseAnalytics, which drops them while _app is null. FetchStats asks the game
 * server for the player's statistics and forwards them as user properties by the same way.
 */
using System.Globalization;
using Game.Online.GameServer;
using Game.Serialization;

namespace Game.Analytics;

/// <summary>
/// Forwards to the registered <see cref="IMobileAnalyticsSdk"/> once that has found its dependencies. Earlier calls are dropped
/// with a warning.
/// </summary>
public static class FirebaseAnalyticsManager
{
    private const string AdsWatchedKey = "adsWatched";
    private const int AdsWorthAnEvent = 10;

    // The SDK becomes ready on a worker thread. Both sides write their field with a full fence before they read the other's.
    private static IMobileAnalyticsSdk? _app;
    private static Action? _onInit;

    public static bool Ready => Volatile.Read(ref _app) is not null;

    public static void Init()
    {
        // A repeated Init makes the class unready until the new check answers. It also discards a
        // waiting action, so SetOnInit has to come after Init.
        Forget();
        var sdk = ServiceManager.Resolve<IMobileAnalyticsSdk>();
        Guard.Raise(() => sdk.CheckDependencies(status =>
        {
            if (status != DependencyStatus.Available)
            {
                Log.Error($"The mobile analytics SDK lacks dependencies: {status}");
                // _app stays null, so later calls go on being dropped and the waiting action does
                // not run.
                return;
            }

            // The SDK is stored before the waiting action is looked for, while SetOnInit stores
            // its action before it checks Ready. Whichever side comes second therefore sees what
            // the other wrote, and the action cannot be left behind.
            Interlocked.Exchange(ref _app, sdk);
            Log.Info("The mobile analytics SDK has started.");
            TryOnInit();
        }));
    }

    /// <summary>Runs the action once the SDK is ready: now, or later on a worker thread. It replaces one that waits.</summary>
    public static void SetOnInit(Action onInit)
    {
        Interlocked.Exchange(ref _onInit, onInit);
        TryOnInit();
    }

    public static void SetUserId(string id) => TryResolveWithFirebaseAnalytics(sdk => sdk.SetUserId(id));

    public static void LevelComplete(string name) =>
        TryResolveWithFirebaseAnalytics(sdk => sdk.LogEvent("level_end", ("level_name", name), ("success", 1)));

    public static void TutorialComplete() => TryResolveWithFirebaseAnalytics(sdk => sdk.LogEvent("tutorial_complete"));

    /// <summary>Counts up to ten ads, and reports the tenth.</summary>
    public static void AdWatched()
    {
        // With 9 stored, the count becomes 10, is saved and is reported. After that 10 stays
        // stored, so each further ad computes 11 and returns. The count is saved before the
        // report, so a tenth ad watched while the SDK is not ready is not reported later.
        var count = Runtime.Preferences.GetInt(AdsWatchedKey) + 1;
        if (count > AdsWorthAnEvent)
            return;

        Runtime.Preferences.SetInt(AdsWatchedKey, count);
        if (count == AdsWorthAnEvent)
            TryResolveWithFirebaseAnalytics(sdk => sdk.LogEvent("Watched10Ads"));
    }

    public static void SetFirebaseUserProperties(Idle.Content serverContent)
    {
        // This property is set from the content at hand; the others follow when the server has
        // answered.
        TryResolveWithFirebaseAnalytics(sdk => sdk.SetUserProperty("max_operation", Digits(serverContent.HighestCompletedOp)));
        FetchStats();
    }

    public static void FetchStats() => NetMsg.Get("user/fetch_player_stats")
        .OnSuccess(SetFirebaseStatProperties)
        .OnError(_ => Log.Warning("failed to obtain server player stats"))
        .Send();

    public static void SetFirebaseStatProperties(Response response)
    {
        var stats = new PlayerStats();
        // Without a payload the statistics keep their zeros: the dates are then left out, and the
        // totals are reported as 0.
        response.payload?.DeserializeInto("stats", stats);
        TryResolveWithFirebaseAnalytics(sdk =>
        {
            // PropertiesOf is lazy, so the values are formatted within the guarded call, and only
            // if the SDK is ready. If one property throws, those after it are skipped.
            foreach (var (name, value) in PropertiesOf(stats))
                sdk.SetUserProperty(name, value);
        });
    }

    /// <summary>Calls the SDK if it is ready. What it throws is logged, and stops nothing.</summary>
    public static void TryResolveWithFirebaseAnalytics(Action<IMobileAnalyticsSdk> firebaseCall)
    {
        // The field is read once into a local, so a Forget on another thread cannot empty it
        // between the test and the call.
        if (Volatile.Read(ref _app) is { } sdk)
            Guard.Raise(firebaseCall, sdk);
        else
            Log.Warning("The mobile analytics SDK was not initialised in time for this call.");
    }

    internal static void Forget()
    {
        Volatile.Write(ref _app, null);
        Volatile.Write(ref _onInit, null);
    }

    private static void TryOnInit()
    {
        // Both threads may get here at once. The exchange gives the action to one of them and null
        // to the other, so it runs only once.
        if (Ready)
            Guard.Raise(Interlocked.Exchange(ref _onInit, null));
    }

    private static IEnumerable<(string Name, string Value)> PropertiesOf(PlayerStats stats)
    {
        // Dates and fractions follow the player's culture, so 12.5 reads "12,5" under a German
        // one. The counts go through Digits and look the same everywhere.
        var culture = CultureInfo.CurrentCulture;
        // A date of 0 means unknown and yields no property, instead of an age counted from 1970.
        // An installation 36 hours ago gives 36 hours and 1.5 days.
        if (stats.dateInstall > 0)
        {
            var installed = DateTime.UnixEpoch.AddMilliseconds(stats.dateInstall);
            var age = Time.UtcNow - installed;
            yield return ("install_date", installed.ToString(culture));
            yield return ("hours_since_install", age.TotalHours.ToString("G15", culture));
            yield return ("days_since_install", age.TotalDays.ToString("G15", culture));
        }

        if (stats.dateSession > 0)
            yield return ("last_session_date", DateTime.UnixEpoch.AddMilliseconds(stats.dateSession).ToString(culture));
        yield return ("spend_total", stats.spendTotal.ToString("G7", culture));
        yield return ("spend_28d", stats.spend28D.ToString("G7", culture));
        yield return ("purchases_total", Digits(stats.purchasesTotal));
        yield return ("events_played", Digits(stats.eventsEntered));
        yield return ("ops_completed", Digits(stats.completedOps));
    }

    private static string Digits(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>The game server's statistics of a player. Dates are Unix milliseconds, or 0 if unknown.</summary>
    public sealed class PlayerStats : ISerializable
    {
        public long dateInstall;
        public long dateSession;
        public float spendTotal;
        public float spend28D;
        public int purchasesTotal;
        public int eventsEntered;
        public int completedOps;

        /// <summary>
        /// These keys are the server's names. Two values leave under other names in PropertiesOf:
        /// events_entered as events_played, and completed_ops as ops_completed.
        /// </summary>
        public void Serialize(IStreamSerializer s)
        {
            s.Serialize("date_install", ref dateInstall);
            s.Serialize("date_session", ref dateSession);
            s.Serialize("spend_total", ref spendTotal);
            s.Serialize("spend_28d", ref spend28D);
            s.Serialize("purchases_total", ref purchasesTotal);
            s.Serialize("events_entered", ref eventsEntered);
            s.Serialize("completed_ops", ref completedOps);
        }
    }
}
