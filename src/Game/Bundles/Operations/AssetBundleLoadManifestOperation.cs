namespace Game.Bundles;

/// <summary>Loads the manifest and hands it to the manager, or tells the manager why there is none.</summary>
public sealed class AssetBundleLoadManifestOperation(string bundleName, string assetName)
    : AssetBundleLoadAssetOperationFull(bundleName, assetName)
{
    public override bool Update(AssetBundleManager bundleManager)
    {
        if (base.Update(bundleManager))
            return true;

        var asset = GetAsset();
        if (asset is AssetBundleManifest manifest)
        {
            bundleManager.assetBundleManifest = manifest;
            return false;
        }

        var verdict = asset is null
            ? "Asset Bundle Manifest was null object!"
            : $"Asset Bundle Manifest was not null, but was not manifest {asset}";
        Log.Error(verdict);
        bundleManager.InitError = Error ??= verdict;

        // The next attempt must fetch it anew.
        Unload();
        return false;
    }
}
