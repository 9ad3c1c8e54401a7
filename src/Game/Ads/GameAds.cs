using System.Collections;
using System.Globalization;
using Game.Analytics;
using Game.Online.Platform;

namespace Game.Ads;

/// <summary>
/// The game's way to rewarded ads. It starts the registered <see cref="IRewardedAdSdk"/>, keeps one ad loaded, and reports how
/// each show ended. It grants nothing: the caller decides what a result is worth.
/// </summary>
public static partial class GameAds
{
    private const string DefaultAdUnitId = "rewarded";
    private const string ShowRoutines = "ad_watch";

    public static bool IsRewardedAsReady => GetRequester() is not null && Sdk!.IsRewardedAdReady(AdUnitId);

    public static bool IsMuted
    {
        get => Sdk?.IsMuted ?? false;
        set => Guard.Raise(() => Sdk?.IsMuted = value);
    }

    private static IRewardedAdSdk? Sdk => ServiceManager.Find<IRewardedAdSdk>();

    private static string AdUnitId => ConfigDatabase.Find("android_max_ad_unit_id") ?? DefaultAdUnitId;

    /// <summary>Null until the SDK has started.</summary>
    public static AdRequester? GetRequester() => ServiceManager.Find<AdRequester>();

    public static bool DidNotTryToSkip(AdResult result) => result != AdResult.Skipped;

    public static bool DidNotShow(AdResult result) => result is AdResult.NotReady or AdResult.ClientError or AdResult.Failed;

    public static void SetDataProcessingOptions(string[] options) => Guard.Raise(() => Sdk?.SetDataProcessingOptions(options));

    /// <summary>Starts the SDK as soon as the player's id is known.</summary>
    /// <param name="adUserIdTimeout">Seconds since the program started, after which it gives up on the id.</param>
    /// <param name="onInitialized">Called once the SDK has started.</param>
    public static void Initialize(float adUserIdTimeout, Action? onInitialized = null)
    {
        if (Sdk is not { } sdk)
            return;

        var startup = new Startup(sdk, onInitialized);
        ServiceManager.ProvideWithDefaultContainer(startup);
        ServiceManager.Resolve<CoroutineService>().StartRoutine(startup.Run(adUserIdTimeout));
    }

    /// <summary>Shows the loaded ad, or reports <see cref="AdResult.NotReady"/> at once.</summary>
    public static void TryShow(Action<AdResult>? finishCallback) => TryShowWithBuffer(0, finishCallback);

    /// <summary>Waits up to <paramref name="bufferTime"/> seconds for an ad to load, and shows it.</summary>
    public static void TryShowWithBuffer(float bufferTime, Action<AdResult>? finishCallback)
    {
        var finish = finishCallback ?? (_ => { });
        if (ServiceManager.CanResolve<CoroutineService>())
            ServiceManager.Resolve<CoroutineService>().StartNew(ShowRoutines, Show(bufferTime, finish));
        else
            finish(AdResult.ClientError);
    }

    /// <summary>Ends every show that still waits for an ad, without a result. One that has begun goes on.</summary>
    public static void CancelShow() => ServiceManager.Find<CoroutineService>()?.StopAll(ShowRoutines);

    public static string GetInfo() => $"""
        GameAds, on the network "{Sdk?.Name}"
        - AdUnitId {AdUnitId}
        - IsInitialized {Sdk?.IsInitialized ?? false}
        - IsUserConsentSet(iOS) {Sdk?.IsUserConsentSet ?? false}
        - IsRewardedAsReady = {IsRewardedAsReady}

        """;

    public static string OpenDebugger()
    {
        Sdk?.ShowMediationDebugger();
        return "The ad network's debugger was opened.";
    }

    public static string ForceReloadRewardedAd()
    {
        Sdk?.LoadRewardedAd(AdUnitId);
        return "A rewarded ad was requested.";
    }

    private static IEnumerator Show(float bufferTime, Action<AdResult> finish)
    {
        for (var elapsed = 0f; !IsRewardedAsReady && elapsed < bufferTime; elapsed += Time.Delta)
            yield return null;

        if (IsRewardedAsReady)
            GetRequester()!.Start(finish);
        else
            finish(AdResult.NotReady);
    }

    /// <summary>One start of the SDK. It is a service, so that a restart of the game ends its subscription.</summary>
    private sealed class Startup(IRewardedAdSdk sdk, Action? onInitialized) : IDisposable
    {
        public IEnumerator Run(float timeout)
        {
            sdk.SetVerboseLogging(true);
            sdk.SdkInitialized += OnSdkInitialized;
            sdk.SetSdkKey(ConfigDatabase.Find("ad_sdk_key") ?? "");

            var platform = ServiceManager.Resolve<PlatformService>();
            yield return Wait.Until(() => platform.User.id != 0 || Time.RealSinceStart > timeout);
            if (platform.User.id == 0)
            {
                EventBuilder.AppLovinUserIDTimeout((float)Time.RealSinceStart, timeout).Track();
                yield break;
            }

            sdk.SetUserId(platform.User.id.ToString(CultureInfo.InvariantCulture));
            sdk.InitializeSdk([AdUnitId]);
        }

        public void Dispose() => sdk.SdkInitialized -= OnSdkInitialized;

        private void OnSdkInitialized()
        {
            GetRequester()?.Dispose();
            var requester = new AdRequester(sdk, AdUnitId);
            ServiceManager.ProvideWithDefaultContainer(requester);
            requester.LoadRewardedAd();
            Log.Info($"The ad network has started. An ad is ready: {IsRewardedAsReady}");
            Guard.Raise(onInitialized);
        }
    }
}
