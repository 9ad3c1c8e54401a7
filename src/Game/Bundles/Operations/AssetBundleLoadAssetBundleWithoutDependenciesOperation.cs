namespace Game.Bundles;

/// <summary>Loads a bundle alone: enough to get it into the cache.</summary>
public sealed class AssetBundleLoadAssetBundleWithoutDependenciesOperation(string bundleName)
    : AssetBundleLoadOperation(bundleName)
{
    private bool _done;

    public override bool IsDone => _done;

    public override bool Update(AssetBundleManager bundleManager)
    {
        _done = bundleManager.IsAssetBundleLoadedIgnoringDependencies(bundleName, out var error);
        Error = error;
        return !_done;
    }
}
