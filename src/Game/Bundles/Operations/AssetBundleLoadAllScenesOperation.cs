/*
 * Starts an additive load for each scene the manifest lists for the bundle; the base class waits
 * for them.
 */
namespace Game.Bundles;

/// <summary>Adds every scene of a bundle to the open ones.</summary>
public sealed class AssetBundleLoadAllScenesOperation(string bundleName) : AssetBundleLoadScenesOperation(bundleName)
{
    public override string PrintState() =>
        $"{bundleName}   {Error} requests: {Requests?.Count(request => !request.IsDone).ToString() ?? "null"} done: {IsDone}";

    /// <summary>
    /// Without a manifest or listed scenes this yields nothing, and the load then ends at once
    /// without an error.
    /// </summary>
    protected override IEnumerable<SceneLoad> LoadScenes(AssetBundleManager bundleManager, AssetBundle bundle) =>
        (bundleManager.assetBundleManifest?.GetScenes(bundleName) ?? [])
            .Select(bundle.FullNameOf)
            .Select(Runtime.Scenes.LoadAdditive);
}
