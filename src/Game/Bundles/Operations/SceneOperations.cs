using Engine;

namespace Game.Bundles;

/// <summary>Loads a bundle with its dependencies, and then scenes from it.</summary>
public abstract class AssetBundleLoadScenesOperation(string bundleName) : AssetBundleLoadOperation(bundleName)
{
    public override bool IsDone => Requests?.TrueForAll(request => request.IsDone) ?? Error is not null;

    /// <summary>Null until the bundle is there.</summary>
    protected List<SceneLoad>? Requests { get; private set; }

    public override bool Update(AssetBundleManager bundleManager)
    {
        if (Requests is not null)
            Error = Requests.Find(request => request.Error is not null)?.Error ?? Error;
        else if (PollBundle(bundleManager) is { } bundle)
            Requests = [.. LoadScenes(bundleManager, bundle)];
        else if (Error is not null)
            Log.Error(Error);
        return !IsDone;
    }

    protected abstract IEnumerable<SceneLoad> LoadScenes(AssetBundleManager bundleManager, AssetBundle bundle);
}

/// <summary>Loads one scene, beside the open ones or in their place.</summary>
public sealed class AssetBundleLoadLevelOperation(string bundleName, string sceneName, bool isAdditive)
    : AssetBundleLoadScenesOperation(bundleName)
{
    /// <summary>Null until the load is done, and after a failure.</summary>
    public Scene? Scene => Requests?[0].Scene;

    public override string PrintState() => $"{bundleName}  {sceneName}   {Error}\n";

    protected override IEnumerable<SceneLoad> LoadScenes(AssetBundleManager bundleManager, AssetBundle bundle)
    {
        var name = bundle.FullNameOf(sceneName);
        return [isAdditive ? Runtime.Scenes.LoadAdditive(name) : Runtime.Scenes.Load(name)];
    }
}

/// <summary>Adds every scene of a bundle to the open ones.</summary>
public sealed class AssetBundleLoadAllScenesOperation(string bundleName) : AssetBundleLoadScenesOperation(bundleName)
{
    public override string PrintState() =>
        $"{bundleName}   {Error} requests: {Requests?.Count(request => !request.IsDone).ToString() ?? "null"} done: {IsDone}";

    protected override IEnumerable<SceneLoad> LoadScenes(AssetBundleManager bundleManager, AssetBundle bundle) =>
        (bundleManager.assetBundleManifest?.GetScenes(bundleName) ?? []).Select(bundle.FullNameOf).Select(Runtime.Scenes.LoadAdditive);
}
