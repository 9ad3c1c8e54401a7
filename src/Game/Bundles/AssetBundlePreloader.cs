using System.Collections;

namespace Game.Bundles;

/// <summary>Fetches, behind the loading screen, the bundles that would otherwise need the network later.</summary>
public sealed class AssetBundlePreloader : IDisposable
{
    /// <param name="progress">From 0 to 1.</param>
    public delegate void OnProgress(float progress);

    private readonly List<AssetBundleLoadOperation> _loads;

    private AssetBundlePreloader(List<AssetBundleLoadOperation> loads) => _loads = loads;

    public bool HasLoads => _loads.Count > 0;

    public static AssetBundlePreloader Start(IEnumerable<string> assetBundleNames) => new(CreateLoadOps(assetBundleNames));

    /// <summary>One load for each of the bundles and of their dependencies that is not on this machine yet.</summary>
    public static List<AssetBundleLoadOperation> CreateLoadOps(IEnumerable<string> assetBundleNames)
    {
        var manager = ServiceManager.Resolve<AssetBundleManager>();
        return assetBundleNames
            .SelectMany(name => (manager.assetBundleManifest?.GetAllDependencies(name) ?? []).Prepend(name))
            .Distinct()
            .Where(manager.IsBundleUncached)
            .Select(manager.LoadAssetBundleWithoutDependencies)
            .ToList();
    }

    public int CountIncompleteOps() => _loads.Count(load => !load.IsDone);

    /// <summary>Reports once a frame, last of all 1; with nothing to load, never.</summary>
    public IEnumerator WaitForComplete(OnProgress onProgress)
    {
        while (HasLoads)
        {
            var incomplete = CountIncompleteOps();
            onProgress(1 - (float)incomplete / _loads.Count);
            if (incomplete == 0)
                yield break;
            yield return null;
        }
    }

    /// <summary>Lets the bundles go, each as soon as it has arrived.</summary>
    public void Dispose()
    {
        foreach (var load in _loads)
            load.Unload();
        _loads.Clear();
    }
}
