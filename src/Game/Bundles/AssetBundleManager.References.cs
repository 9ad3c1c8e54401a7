namespace Game.Bundles;

// Who keeps a bundle in memory: each load operation holds one reference, and so does each bundle that depends on it.
public sealed partial class AssetBundleManager
{
    private readonly Dictionary<string, LoadedAssetBundle> _loadedAssetBundles = [];
    private readonly Dictionary<string, string[]> _dependencyMap = [];
    private readonly Queue<AssetBundleLoadOperation> _bundlesToUnload = [];

    /// <summary>Gives the operation's reference back, in the first frame in which it is done.</summary>
    public void Unload(AssetBundleLoadOperation operation) => _bundlesToUnload.Enqueue(operation);

    /// <summary>
    /// Drops every bundle and every download, whoever holds them. Only <see cref="Init"/> brings the manager back.
    /// </summary>
    public void UnloadAllBundles()
    {
        foreach (var record in _downloadingWWW)
            record.StopDownload();
        foreach (var loaded in _loadedAssetBundles.Values)
            loaded.m_AssetBundle.Unload();

        _downloadingWWW.Clear();
        _failedDownloads.Clear();
        _downloadingErrors.Clear();
        _loadedAssetBundles.Clear();
        _dependencyMap.Clear();
        _inProgressOperations.Clear();
        baseDownloadUrl = null;
        isReady = false;
    }

    /// <summary>
    /// The bundle, once it and its dependencies are loaded. If a dependency failed, the bundle comes together with that error;
    /// if the bundle itself failed, the error comes alone.
    /// </summary>
    public LoadedAssetBundle? GetLoadedAssetBundle(string bundleName, out string? error, bool isManifest = false)
    {
        if (!_loadedAssetBundles.TryGetValue(bundleName, out var loaded))
        {
            error = _downloadingErrors.GetValueOrDefault(bundleName);
            return null;
        }

        foreach (var dependency in _dependencyMap.GetValueOrDefault(bundleName) ?? [])
        {
            if (!_loadedAssetBundles.ContainsKey(dependency))
                return _downloadingErrors.TryGetValue(dependency, out error) ? loaded : null;
        }
        error = null;
        return loaded;
    }

    /// <summary>Whether there is no more waiting for the bundle itself: it is loaded, or it failed with the error.</summary>
    public bool IsAssetBundleLoadedIgnoringDependencies(string bundleName, out string? error)
    {
        error = null;
        return _loadedAssetBundles.ContainsKey(bundleName) || _downloadingErrors.TryGetValue(bundleName, out error);
    }

    /// <summary>The bundle and all its dependencies.</summary>
    public int FileCount(string bundleName) => 1 + (assetBundleManifest?.GetAllDependencies(bundleName).Length ?? 0);

    private void LoadAssetBundleInternal(string bundleName)
    {
        if (DownloadBundleInternal(bundleName, isManifest: false) is { } record)
            LoadDependencies(record, bundleName);
    }

    /// <summary>Takes a reference on the bundle, and starts its download if it needs one.</summary>
    private IDownloadWithDependencies? DownloadBundleInternal(string bundleName, bool isManifest)
    {
        if (string.IsNullOrEmpty(bundleName))
        {
            Log.Error(_downloadingErrors[""] = "DownloadBundleInternal assetBundleName not provided");
            return null;
        }
        if (_loadedAssetBundles.TryGetValue(bundleName, out var loaded))
        {
            loaded.m_ReferencedCount++;
            return loaded;
        }
        if (FindDownload(bundleName) is { } download)
        {
            download.refCount++;
            return download;
        }
        return BeginDownload(bundleName, isManifest);
    }

    private void LoadDependencies(IDownloadWithDependencies parent, string bundleName)
    {
        if (assetBundleManifest is null)
        {
            Log.Error("Please initialize AssetBundleManifest by calling AssetBundleManager.Initialize()");
            return;
        }
        if (parent.IsLoadingDependencies)
            return;

        parent.IsLoadingDependencies = true;
        foreach (var dependency in _dependencyMap[bundleName] = assetBundleManifest.GetAllDependencies(bundleName))
            DownloadBundleInternal(dependency, isManifest: false);
    }

    private void ReleaseBundles()
    {
        for (var left = _bundlesToUnload.Count; left > 0; left--)
        {
            var operation = _bundlesToUnload.Dequeue();
            if (operation.IsDone)
                UnloadAssetBundleInternal(operation.bundleName);
            else
                _bundlesToUnload.Enqueue(operation);
        }
    }

    private void UnloadAssetBundleInternal(string bundleName)
    {
        if (RemoveDownload(bundleName))
            return;

        // Ready or not: a bundle may be waiting for dependencies that somebody else asked for, and no release comes twice.
        if (!_loadedAssetBundles.TryGetValue(bundleName, out var loaded))
        {
            Log.Warning($"Trying to unload asset bundle which is already unloaded: {bundleName}");
            return;
        }
        if (--loaded.m_ReferencedCount > 0)
            return;

        loaded.m_AssetBundle.Unload();
        _loadedAssetBundles.Remove(bundleName);
        UnloadDependencies(loaded, bundleName);
    }

    private void UnloadDependencies(IDownloadWithDependencies parent, string bundleName)
    {
        parent.IsLoadingDependencies = false;
        if (!_dependencyMap.Remove(bundleName, out var dependencies))
            return;

        foreach (var dependency in dependencies)
            UnloadAssetBundleInternal(dependency);
    }
}
