namespace Game.Bundles;

/// <summary>Loads a whole bundle with its dependencies.</summary>
public sealed class AssetBundleLoadAssetBundleOperation(string bundleName) : AssetBundleLoadOperation(bundleName)
{
    private bool _done;

    public override bool IsDone => _done;

    public override bool Update(AssetBundleManager bundleManager)
    {
        _done = PollBundle(bundleManager) is not null || Error is not null;
        return !_done;
    }
}

/// <summary>Loads a bundle alone: enough to get it into the cache.</summary>
public sealed class AssetBundleLoadAssetBundleWithoutDependenciesOperation(string bundleName) : AssetBundleLoadOperation(bundleName)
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

/// <summary>Stands in the release queue for a reference that no load holds.</summary>
public sealed class AssetBundleUnloadOperation(string name) : AssetBundleLoadOperation(name)
{
    public override bool IsDone => true;

    public override bool Update(AssetBundleManager bundleManager) => false;

    public override string PrintState() => "";
}
