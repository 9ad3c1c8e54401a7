namespace Game.Bundles;

/// <summary>Lets a routine wait for several loads at once, and unload them together.</summary>
public sealed class AssetBundleLoadOperationCollection(params AssetBundleLoadOperation[]? loadOps) : IWait
{
    private readonly AssetBundleLoadOperation[] _loadOps = loadOps ?? [];

    public IReadOnlyList<AssetBundleLoadOperation> LoadOps => _loadOps;

    public bool keepWaiting => Array.Exists(_loadOps, operation => !operation.IsDone);

    bool IWait.KeepWaiting => keepWaiting;

    public void Unload()
    {
        foreach (var operation in _loadOps)
            operation.Unload();
    }
}
