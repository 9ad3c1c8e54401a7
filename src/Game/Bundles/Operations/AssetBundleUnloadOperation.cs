namespace Game.Bundles;

/// <summary>Stands in the release queue for a reference that no load holds.</summary>
public sealed class AssetBundleUnloadOperation(string name) : AssetBundleLoadOperation(name)
{
    public override bool IsDone => true;

    public override bool Update(AssetBundleManager bundleManager) => false;

    public override string PrintState() => "";
}
