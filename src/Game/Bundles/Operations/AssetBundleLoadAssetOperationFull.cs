using Engine.Assets;

namespace Game.Bundles;

/// <summary>Loads a bundle with its dependencies, and then one asset from it.</summary>
public class AssetBundleLoadAssetOperationFull(string bundleName, string assetName) : AssetBundleLoadAssetOperation(bundleName)
{
    private AssetBundle? _bundle;
    private Asset? _asset;

    public override bool IsDone => _bundle is not null || Error is not null;

    public override Asset? GetAsset()
    {
        if (_bundle is not { IsLoaded: false })
            return _asset;

        Log.Error(Error = $"GET: Loaded asset bundle exists, but AssetBundle is null : {assetName} from {bundleName}");
        return null;
    }

    public override bool Update(AssetBundleManager bundleManager)
    {
        // A failed dependency is no reason not to try: the asset may not need it.
        _bundle = PollBundle(bundleManager);
        if (_bundle is not null)
            LoadFrom(_bundle);
        if (IsDone && _asset is null)
            Log.Error($"{Error} : {bundleName}/{assetName}");
        return !IsDone;
    }

    public override string PrintState() => $"{bundleName}  {assetName}   {Error}\n";

    private void LoadFrom(AssetBundle bundle)
    {
        try
        {
            _asset = bundle.LoadAsset(assetName);
            if (_asset is null)
                Error = "There is no such asset";
        }
        catch (ContentException problem)
        {
            Error = problem.Message;
        }
    }
}
