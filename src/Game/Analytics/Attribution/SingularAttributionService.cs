using System.Collections;
using System.Globalization;
using Game.Ads;
using Game.Online.Platform;
using Game.Online.Platform.Payments;

namespace Game.Analytics;

/// <summary>
/// Attribution through the registered <see cref="IAttributionSdk"/>, which hears nothing before the terms are accepted.
/// Its counters are kept in the preferences, and restored from the player's private stats after a new installation.
/// </summary>
public sealed class SingularAttributionService : AttributionService, IDisposable
{
    public const int LogLevel = 2;
    public const string PlayerPref_Key_TotalAdWatch = "singular_total_ad_watch";
    public const string PlayerPref_Key_LevelComplete = "singular_level_complete";

    private const string AdPlatform = "playbills";
    private const int AdsWorthAnEvent = 10;

    private bool _hasConsent;
    private PaymentDelegateIAP? _store;

    /// <summary>Whether the SDK has been told who the player is.</summary>
    public bool initialized { get; private set; }

    public static int GetPlayerPref(string key) => Runtime.Preferences.GetInt(key);

    public static bool CanSendLevelCompleteEvent(int levelNumber) => levelNumber == 1 || levelNumber % 5 == 0;

    /// <summary>Reports the first level and every fifth, unless it is the one last reported.</summary>
    public static void TrackLevelComplete(string level, int levelNumber)
    {
        if (levelNumber == GetPlayerPref(PlayerPref_Key_LevelComplete) || !CanSendLevelCompleteEvent(levelNumber))
            return;

        Runtime.Preferences.SetInt(PlayerPref_Key_LevelComplete, levelNumber);
        Tell(sdk => sdk.Event($"level_{Digits(levelNumber)}_complete"));
    }

    public static void TrackTutorialComplete() => Tell(sdk => sdk.Event("tutorial_complete"));

    /// <summary>Counts an ad, whatever its result, and reports the tenth.</summary>
    public static void TrackAdWatched(string placement, AdResult result)
    {
        if (CanSendAdWatchEvent())
            Tell(sdk => sdk.Event("watched_10_ads"));
    }

    public static void TrackSingleAdWatched(IAdInfo adInfo) => Tell(sdk =>
        sdk.AdRevenue(new(AdPlatform, "USD", adInfo.Revenue, adInfo.AdUnitId, adInfo.NetworkName, adInfo.Placement)));

    public override void Initialize() =>
        ServiceManager.Resolve<CoroutineService>().StartNew("StartInitialize", StartInitialize());

    public override void SetQZID(long qzid)
    {
        _hasConsent = true;
        Tell(sdk => sdk.SetCustomUserId(Digits(qzid)));
        PopulatePlayerPrefs(PlayerPref_Key_TotalAdWatch);
        PopulatePlayerPrefs(PlayerPref_Key_LevelComplete);
    }

    /// <summary>"session_start" is left out, because the SDK counts sessions itself.</summary>
    public override void TrackEvent(string eventName, Dictionary<string, string>? payload)
    {
        if (eventName != "session_start")
            Tell(sdk => sdk.Event(eventName, payload));
    }

    /// <summary>Does nothing: purchases are reported as the store delivers them.</summary>
    public override void TrackPurchase(CompletedTransaction transaction) { }

    /// <summary>Starts the SDK, and follows the store's sales. To be run once the terms are accepted.</summary>
    public IEnumerator FullyInitialize()
    {
        _hasConsent = true;
        yield return Wait.Until(() => initialized);
        Tell(sdk => sdk.SetLogLevel(LogLevel));
        Log.Info("The attribution SDK is starting.");
        Tell(sdk => sdk.Initialize());
        Log.Info("The attribution SDK has started.");

        yield return Wait.Until(() => PaymentDelegateIAP.instance is not null);
        _store = PaymentDelegateIAP.instance!;
        _store.onPurchase += TrackPurchase;
        Log.Info("The attribution SDK follows the store's sales.");
    }

    public void Dispose() => Once.Take(ref _store)?.onPurchase -= TrackPurchase;

    private static void TrackPurchase(StoreDelivery product)
    {
        Tell(sdk => sdk.InAppPurchase(product, isRestored: false));
        Log.Info("The attribution SDK was told of a purchase.");
    }

    private static bool CanSendAdWatchEvent() => IncreaseTotalAdWatchedStat() == AdsWorthAnEvent;

    private static int IncreaseTotalAdWatchedStat()
    {
        var count = GetPlayerPref(PlayerPref_Key_TotalAdWatch) + 1;
        Runtime.Preferences.SetInt(PlayerPref_Key_TotalAdWatch, count);
        ServiceManager.Find<PlatformService>()?.Stats
            .SetStats("private", new Dictionary<string, string> { [PlayerPref_Key_TotalAdWatch] = Digits(count) });
        return count;
    }

    private static void PopulatePlayerPrefs(string key)
    {
        if (ServiceManager.Find<PlatformService>() is not { } platform)
            return;

        platform.Stats.GetStats("client", "private", "player", platform.User.id)
            .Then(stats =>
            {
                if (stats.TryGetValue(key, out var text))
                    Runtime.Preferences.SetInt(key, int.TryParse(text, CultureInfo.InvariantCulture, out var count) ? count : 0);
            })
            .Error(error => Log.Warning($"Get Stats Error: {error}"));
    }

    /// <summary>Calls the SDK. What it throws is logged, and stops nothing.</summary>
    private static void Tell(Action<IAttributionSdk> call)
    {
        if (ServiceManager.Find<IAttributionSdk>() is { } sdk)
            Guard.Raise(call, sdk);
    }

    private static string Digits(long number) => number.ToString(CultureInfo.InvariantCulture);

    private IEnumerator StartInitialize()
    {
        yield return Wait.Until(() => _hasConsent && Platform.User.id != 0);
        Log.Info($"The attribution SDK is told of player {Platform.User.id}.");
        Tell(sdk => sdk.SetCustomUserId(Digits(Platform.User.id)));
        Tell(sdk => sdk.RegisterForAdNetworkAttribution());
        initialized = true;
    }
}
