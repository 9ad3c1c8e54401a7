/*
 * Update first polls for the bundle, then starts its scenes once and from there only follows their
 * requests.
 */
namespace Game.Bundles;

/// <summary>Loads a bundle with its dependencies, and then scenes from it.</summary>
public abstract class AssetBundleLoadScenesOperation(string bundleName) : AssetBundleLoadOperation(bundleName)
{
    /// <summary>
    /// Before Requests exists only an error ends the load; afterwards even a failed scene waits for
    /// the others.
    /// </summary>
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

    /// <summary>
    /// Runs once; the result may be lazy, since Update copies it into a list immediately.
    /// </summary>
    protected abstract IEnumerable<SceneLoad> LoadScenes(AssetBundleManager bundleManager, AssetBundle bundle);
}
