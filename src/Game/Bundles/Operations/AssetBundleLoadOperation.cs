namespace Game.Bundles;

/// <summary>
/// One load from a bundle. A routine can yield it. It holds a reference on its bundle, failed or not, until
/// <see cref="Unload"/> is called, which is done once.
/// </summary>
public abstract class AssetBundleLoadOperation(string? name) : IWait
{
    public string bundleName { get; } = name ?? "";

    /// <summary>Also when the load has failed.</summary>
    public abstract bool IsDone { get; }

    public bool keepWaiting => !IsDone;

    /// <summary>What went wrong with the bundle, one of its dependencies, or the thing loaded from it.</summary>
    public string? Error { get; protected set; }

    bool IWait.KeepWaiting => keepWaiting;

    // Not looked up at the time of unloading: after a restart that would be another manager, which owes this load nothing.
    internal AssetBundleManager? Manager { get; set; }

    /// <summary>Called by the manager once a frame, for as long as it answers true.</summary>
    public abstract bool Update(AssetBundleManager bundleManager);

    public virtual string PrintState() => $"{bundleName}   {Error}\n";

    public void Unload() => Manager?.Unload(this);

    /// <summary>
    /// The bundle once it can be used. Null while it is on its way, and when it will not come: see <see cref="Error"/>.
    /// </summary>
    protected AssetBundle? PollBundle(AssetBundleManager bundleManager)
    {
        var loaded = bundleManager.GetLoadedAssetBundle(bundleName, out var error);
        Error = error;
        return loaded?.m_AssetBundle;
    }
}
