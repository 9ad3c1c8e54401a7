using Game.Serialization;

namespace Game.Bundles;

/// <summary>Points from a data record to one asset inside one bundle. Two references are equal when both names are.</summary>
[Authored]
public class AssetBundleReference(string? assetName, string? bundleName) : ISerializable, IEquatable<AssetBundleReference>
{
    public string? asset = assetName;
    public string? bundle = bundleName;

    public AssetBundleReference() : this(null, null) { }

    /// <summary>Refers to an asset that has a bundle of its own name.</summary>
    public AssetBundleReference(string? name) : this(name, name) { }

    /// <inheritdoc cref="AssetBundleManager.LoadAssetAsync"/>
    public AssetBundleLoadAssetOperation? Load() => ServiceManager.Resolve<AssetBundleManager>().LoadAssetAsync(bundle, asset);

    public virtual void Serialize(IStreamSerializer s)
    {
        s.Serialize("asset", ref asset);
        s.Serialize("bundle", ref bundle);
    }

    public bool Equals(AssetBundleReference? other) => other is not null && asset == other.asset && bundle == other.bundle;

    public override bool Equals(object? obj) => Equals(obj as AssetBundleReference);

    public override int GetHashCode() => (asset?.GetHashCode() ?? 0) ^ (bundle?.GetHashCode() ?? 0);

    public override string ToString() => $"{bundle}/{asset}";
}

/// <summary>A reference as a nested record of a server's definition.</summary>
public class SerializableAssetBundleReference(string? assetName, string? bundleName)
    : AssetBundleReference(assetName, bundleName)
{
    public SerializableAssetBundleReference() : this(null, null) { }

    public SerializableAssetBundleReference(string? name) : this(name, name) { }
}
