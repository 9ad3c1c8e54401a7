/*
 * Polls the manager on each update until the bundle is usable or an error is reported.
 */
namespace Game.Bundles;

/// <summary>Loads a whole bundle with its dependencies.</summary>
public sealed class AssetBundleLoadAssetBundleOperation(string bundleName) : AssetBundleLoadOperation(bundleName)
{
    private bool _done;

    public override bool IsDone => _done;

    public override bool Update(AssetBundleManager bundleManager)
    {
        // PollBundle sets Error, so it has to run first.
        _done = PollBundle(bundleManager) is not null || Error is not null;
        return !_done;
    }
}
