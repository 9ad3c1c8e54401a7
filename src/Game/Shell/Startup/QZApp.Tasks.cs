/*
 * Holds the framework's own start-up tasks, which InitiateGoals arranges into goals. Each is a
 * coroutine that reports Success or Retry on its Task before it ends. The platform sign-in starts
 * early and runs beside the asset bundle goals; its promise is kept in _platformInitResult, where
 * TaskWaitForPlatform picks up the outcome. TaskLoadAssetBundleVersion fills AssetConfig, which
 * TaskInitAssetBundles may override and then hands to the bundle manager, so these two must run in
 * that order.
 */
using System.Collections;
using System.Globalization;
using Engine.Platform;
using Game.Analytics;
using Game.Bundles;
using Game.DevConsole;
using Game.Framework.Utility;
using Game.Online.Platform;
using static Game.Bundles.AssetBundleManager;

namespace Game.Shell;

public abstract partial class QZApp
{
    // Small, early batches: a player who gives up at the loading screen sends no later one.
    private static readonly AnalyticsTracker.BatchSettings StartupBatches = new(7, 5, 1);

    /// <summary>
    /// Null until TaskInitPlatform has run. StartPlatform replaces it, so read the field anew after
    /// a yield.
    /// </summary>
    private Promise<Unit> _platformInitResult = null!;
    /// <summary>
    /// Tells a first failure, still to be reported, from one that came in while the player had the
    /// earlier report before them.
    /// </summary>
    private bool _hasReportedPlatformFailure;

    internal AssetConfig AssetConfig { get; } = new();

    private static IEnumerator TaskInitAttribution(Task task)
    {
        // A missing service is no failure: the goal succeeds either way.
        if (ServiceManager.CanResolve<AttributionService>())
        {
            var attribution = ServiceManager.Resolve<AttributionService>();
            task.LogAudit($"Attribution Service Found: {attribution.GetType().Name}");
            attribution.Initialize();
        }
        else
        {
            task.LogAudit("Attribution Service Unavailable.");
        }
        task.Success();
        yield break;
    }

    // The sign-in goes on beside the goals that follow, until TaskWaitForPlatform needs it.
    private IEnumerator TaskInitPlatform(Task task)
    {
        task.LogAudit("Platform Init: Started");
        StartPlatform();
        task.Success();
        task.LogAudit("Platform Init: Complete");
        yield break;
    }

    private static IEnumerator TaskInitConsole(Task task)
    {
        ServiceManager.Resolve<VexorCommands>().Initialize();
        task.Success();
        task.LogAudit("Init Console: Complete!");
        yield break;
    }

    private IEnumerator TaskLoadAssetBundleVersion(Task task)
    {
        // These defaults stand where no version file is configured. Setting them first also clears
        // what an earlier attempt left in the shared object.
        AssetConfig.clientVersion = BuildVersion.ClientVersion;
        AssetConfig.assetBundleVersion = BuildVersion.BuildNumberString;
        AssetConfig.assetForceCacheClearId = 0;
        AssetConfig.assetServer = ConfigDatabase.GetString("asset_server");
        if (VersionFiles.AddressOf(BuildVersion.ClientVersion) is not { } address)
        {
            task.Success();
            task.LogAudit(VersionFiles.NotConfiguredNote);
            yield break;
        }

        using var request = WebRequest.Get(address);
        yield return request;
        if (request.Error is not null)
        {
            task.Retry($"Failed to load version from: {address}");
            yield break;
        }

        // "1234,7" gives version 1234 and id 7; "1234" or "1234,x" leaves the id at 0. Split
        // returns at least one piece, so pieces[0] exists even for an empty text.
        var pieces = request.Text.Trim().Split(',');
        AssetConfig.assetBundleVersion = pieces[0];
        if (pieces is [_, var second, ..] && int.TryParse(second, CultureInfo.InvariantCulture, out var cacheClearId))
            AssetConfig.assetForceCacheClearId = cacheClearId;
        task.LogAudit("Got asset bundle version");
        task.Success();
    }

    private IEnumerator TaskInitAssetBundles(Task task)
    {
        // The "is var" pattern always matches and only names the value; PlainName.IsValid decides
        // whether it replaces the version found before.
        if (DeepLink.GetParameter("asset_bundle_override", "") is var version && PlainName.IsValid(version))
            AssetConfig.assetBundleVersion = version;

        // The device decides only if the key is absent. If the key is there but ConfiguredVariant
        // is null, variantLevel stays as it was.
        if (!ConfigDatabase.HasKey(VariantOverrideKey))
            ChooseAssetBundleVariant();
        else if (ConfiguredVariant is { } set)
            variantLevel = set;

        var bundles = ServiceManager.Resolve<AssetBundleManager>();
        bundles.Init(AssetConfig);
        while (!bundles.isReady)
        {
            // Without this check, a failed Init would keep the loop waiting for as long as isReady
            // stayed false.
            if (bundles.InitError is { } error)
            {
                task.Retry(error);
                yield break;
            }
            yield return null;
        }
        task.LogAudit("Init Asset Bundles Complete!");
        task.Success();
    }

    private IEnumerator TaskWaitForPlatform(Task task)
    {
        task.LogAudit("Platform Wait: Started");

        // An attempt that failed while the player was reading the dialog says nothing about the platform as it is now.
        if (_platformInitResult.Failure is not null && _hasReportedPlatformFailure)
            StartPlatform();

        // The outcome is handled here, not in the continuations: those would still run after a restart, and a hook that threw
        // in one would leave the task without a report.
        while (!_platformInitResult.IsCompleted)
            yield return null;

        if (_platformInitResult.Failure is { } failure)
        {
            _hasReportedPlatformFailure = true;
            // The next attempt begins before the retry is reported, so it can progress meanwhile.
            // The old failure is already held in a local, and is the one reported.
            StartPlatform();
            task.Retry(failure.ToString());
            yield break;
        }

        var platform = ServiceManager.Resolve<PlatformService>();
        OnQzidAvailable(platform.User.id);
        platform.Analytics.UpdateBatchSettings(StartupBatches, flush: false);
        task.Success();
    }

    private void StartPlatform() =>
        _platformInitResult = ServiceManager.Resolve<PlatformService>().Initialize(LanguageManager.CurrentLanguage.ToString());
}
