namespace Game.Bundles;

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
