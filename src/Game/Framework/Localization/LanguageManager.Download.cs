/*
 * Loads the current language's table from a bundle, in a routine on a loader object that outlives
 * scene changes. StartDownload drops any loader still waiting, then DownloadLanguage waits for the
 * bundle manager, sets _table and announces the change. Loader and bundle operation are released
 * separately, so the wait can end while the bundle stays held.
 */
using System.Collections;
using Game.Bundles;

namespace Game.Framework;

public sealed partial class LanguageManager
{
    private SceneObject? _loader;
    private AssetBundleLoadAssetOperation? _languageOp;

    public void Cleanup()
    {
        CleanupLoader();
        CleanupOps();
    }

    /// <summary>Stops waiting for the language's bundle.</summary>
    public void CleanupLoader()
    {
        _loader?.DestroyNow();
        _loader = null;
    }

    /// <summary>Releases the bundle that was loaded last.</summary>
    public void CleanupOps()
    {
        if (ServiceManager.Exists<AssetBundleManager>())
            _languageOp?.Unload();
        _languageOp = null;
    }

    private void StartDownload()
    {
        CleanupLoader();
        if (ApplicationLifetime.isQuitting)
            return;

        _loader = new SceneObject("language_loader");
        _loader.KeepAcrossScenes();
        _loader.Add<LanguageLoader>().StartRoutine(DownloadLanguage());
    }

    private IEnumerator DownloadLanguage()
    {
        var name = TableName(_currentLanguage);
        var isAtHand = ServiceManager.Exists<AssetBundleManager>()
            && ServiceManager.Resolve<AssetBundleManager>() is { isReady: true } ready
            && ready.ExistsAndBundleIsDownloaded(name, name);
        // A bundle not at hand means two announcements: this one before the wait, and another once
        // _table is set.
        if (!isAtHand)
            DoLanguageChange();

        yield return AssetBundleManager.WaitUntilReady();
        var bundles = ServiceManager.Resolve<AssetBundleManager>();
        if (!bundles.AssetBundleExists(name))
        {
            Log.Error($"No language data found for language {_currentLanguage}");
            yield break;
        }

        // Runs only once the new bundle is known to exist, so a missing one leaves the previous
        // table and operation in place.
        CleanupOps();
        yield return _languageOp = bundles.LoadAssetAsync(name, name);
        // Gives null if CleanupOps ran during the load or the asset is no LanguageTable.
        _table = _languageOp?.GetAsset() as LanguageTable;

        // Before the subscribers hear of it: one of them may change the language, and with it the loader.
        CleanupLoader();
        DoLanguageChange();
    }
}
