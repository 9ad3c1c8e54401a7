using Engine.Assets;

namespace Game.Bundles;

/// <summary>A load that ends in one asset.</summary>
public abstract class AssetBundleLoadAssetOperation(string bundleName) : AssetBundleLoadOperation(bundleName)
{
    /// <summary>Null until the load is done, and after any failure.</summary>
    public abstract Asset? GetAsset();

    /// <inheritdoc cref="AssetBundleManager.ConvertObject"/>
    public T? GetAsset<T>() where T : class => AssetBundleManager.ConvertObject<T>(GetAsset());
}
