using Engine.Assets;

namespace Game.Bundles;

/// <summary>
/// The unpacked files of one bundle, mounted in the engine's asset library under the bundle's name. An asset is named by its
/// path without extension or by its file name alone, in any case.
/// </summary>
public sealed class AssetBundle : IAssetSource
{
    private readonly Dictionary<string, byte[]> _files;
    private readonly string[] _assets;

    private AssetBundle(string name, Dictionary<string, byte[]> files)
    {
        Name = name;
        _files = files;
        _assets = [.. files.Keys.Select(path => Path.ChangeExtension(path, null)).Distinct()];
    }

    public string Name { get; }

    public bool IsLoaded { get; private set; } = true;

    IEnumerable<string> IAssetSource.Paths => _files.Keys;

    public bool Contains(string assetName) => PathOf(assetName) is not null;

    /// <summary>The name under which the asset library knows the asset.</summary>
    public string FullNameOf(string assetName)
    {
        var partStart = assetName.IndexOf('#') is >= 0 and var index ? index : assetName.Length;
        var file = assetName[..partStart];
        return $"{Name}/{PathOf(file) ?? file}{assetName[partStart..]}";
    }

    /// <summary>Null if there is no such asset.</summary>
    /// <exception cref="ContentException">Its file is wrong.</exception>
    public Asset? LoadAsset(string assetName)
    {
        var asset = Runtime.Assets.Find(FullNameOf(assetName));

        // A template is built on first use. Its faults belong to this load, not to whoever instantiates it.
        _ = (asset as Template)?.Root;
        return asset;
    }

    /// <summary>Decodes the assets one by one as they are enumerated. Faulty ones are logged and left out.</summary>
    public IEnumerable<Asset> LoadAllAssets() => _assets.Select(LoadOrLog).OfType<Asset>();

    internal static AssetBundle Mount(string name, Dictionary<string, byte[]> files)
    {
        var bundle = new AssetBundle(name, files);
        Runtime.Assets.Mount(name, bundle);
        return bundle;
    }

    /// <summary>Releases every asset that was loaded from the bundle.</summary>
    internal void Unload()
    {
        IsLoaded = false;
        Runtime.Assets.Unmount(Name);
        _files.Clear();
    }

    Stream IAssetSource.Open(string path) =>
        new MemoryStream(_files[path], 0, _files[path].Length, writable: false, publiclyVisible: true);

    string IAssetSource.Locate(string path) => $"{Name}/{path}";

    private Asset? LoadOrLog(string assetName)
    {
        try
        {
            return LoadAsset(assetName);
        }
        catch (ContentException problem)
        {
            Log.Error(problem.Message);
            return null;
        }
    }

    private string? PathOf(string assetName) =>
        Array.Find(_assets, path => path.Equals(assetName, StringComparison.OrdinalIgnoreCase))
        ?? Array.Find(_assets, path => Path.GetFileName(path.AsSpan()).Equals(assetName, StringComparison.OrdinalIgnoreCase));
}
