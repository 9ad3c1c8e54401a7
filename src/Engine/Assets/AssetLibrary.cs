using Engine.Authoring;

namespace Engine.Assets;

/// <summary>
/// Finds assets by name, whatever its case, and keeps them while their source is mounted. "ui/icons#icon_glim" is the part
/// "icon_glim" of the file "icons" in the source mounted as "ui", or of "ui/icons" among the built-in resources.
/// Names are looked up in an index, never joined to a path, so they may come from anywhere.
/// </summary>
public sealed class AssetLibrary
{
    /// <summary>The name under which the built-in resources are mounted.</summary>
    public const string Resources = "";

    private sealed class Mounted(Dictionary<string, AssetFile> files)
    {
        public Dictionary<string, AssetFile> Files => files;
        public Dictionary<AssetFile, Asset> Loaded { get; } = [];
    }

    private readonly Dictionary<string, Mounted> _mounts = new(StringComparer.OrdinalIgnoreCase);
    private readonly HashSet<AssetFile> _beingRead = [];

    internal AssetLibrary() { }

    public IEnumerable<AssetFile> Files => _mounts.Values.SelectMany(mount => mount.Files.Values);

    public bool IsMounted(string name) => _mounts.ContainsKey(name);

    /// <summary>Takes the place of a source that was mounted under this name before.</summary>
    public void Mount(string name, IAssetSource source)
    {
        var prefix = name == Resources ? "" : name + "/";
        var files = new Dictionary<string, AssetFile>(StringComparer.OrdinalIgnoreCase);
        foreach (var path in source.Paths.Order(StringComparer.Ordinal))
            files[prefix + path] = new AssetFile(prefix + Path.ChangeExtension(path, null), source, path);

        Unmount(name);
        _mounts[name] = new Mounted(files);
    }

    /// <summary>
    /// Mounts the resources, the bundles and the specimens of a content folder as they are authored: for tools and tests.
    /// </summary>
    public void MountUnpacked(string contentFolder)
    {
        Mount(Resources, new FolderSource(Path.Combine(contentFolder, "resources")));
        var bundles = new DirectoryInfo(Path.Combine(contentFolder, "bundles"));
        var specimens = new DirectoryInfo(Path.Combine(contentFolder, "specimens"));
        foreach (var folder in (bundles.Exists ? bundles.GetDirectories() : []).Append(specimens).Where(folder => folder.Exists))
            Mount(folder.Name, new FolderSource(folder.FullName));
    }

    /// <summary>Releases every asset that was loaded from the source.</summary>
    public void Unmount(string name)
    {
        if (!_mounts.Remove(name, out var mount))
            return;

        foreach (var asset in mount.Loaded.Values)
            Guard.Raise(asset.OnUnloaded, asset);
    }

    public void UnmountAll()
    {
        foreach (var name in _mounts.Keys.ToArray())
            Unmount(name);
    }

    /// <summary>Whether there is a file for it. The file is not read.</summary>
    public bool Exists<T>(string name) where T : Asset => Locate(KindOf(typeof(T)), name.Split('#')[0]) is not null;

    /// <summary>
    /// The asset; or, if it is missing or damaged and its kind has a placeholder, that and one line in the log.
    /// </summary>
    /// <exception cref="ContentException">It is missing or wrong, and nothing can stand in for it.</exception>
    public T Load<T>(string name) where T : Asset => (T)Load(typeof(T), name);

    /// <summary>Null if there is no such asset.</summary>
    /// <exception cref="ContentException">The file is there, but wrong.</exception>
    public T? Find<T>(string name) where T : Asset => Find(typeof(T), name) as T;

    /// <param name="askedBy">The place in an authored file that names it, which is where the error belongs.</param>
    public Asset Load(Type type, string name, System.Xml.Linq.XObject? askedBy = null)
    {
        try
        {
            var asset = Find(type, name);
            if (type.IsInstanceOfType(asset))
                return asset;

            var message = asset is null
                ? $"Expected the name of a {type.Name}, but there is none called \"{name}\".{Suggest(type, name)}"
                : $"Expected a {type.Name}, but \"{name}\" is a {asset.GetType().Name}.";
            throw askedBy is null
                ? new ContentException(new ContentError(name, 0, message))
                : new ContentException(askedBy, message);
        }
        catch (ContentException problem)
            when (KindOf(type).Placeholder() is { } placeholder && type.IsInstanceOfType(placeholder))
        {
            Log.ErrorOnce(problem.Message);
            return placeholder;
        }
    }

    public Asset? Find(Type type, string name)
    {
        if (name.Split('#', 2) is [var whole, var part])
            return Find(type, whole)?.FindPart(part);

        var kind = KindOf(type);
        if (Locate(kind, name) is not var (mount, file))
            return null;
        return mount.Loaded.TryGetValue(file, out var asset) ? asset : mount.Loaded[file] = Read(kind, file);
    }

    /// <summary>Whatever has this name in a mounted bundle. Of several files of that name, the XML file is meant.</summary>
    /// <exception cref="ContentException">The file is there, but wrong.</exception>
    public Asset? Find(string name)
    {
        if (name.Split('#', 2) is [var whole, var part])
            return Find(whole)?.FindPart(part);
        if (!_mounts.TryGetValue(name.Split('/')[0], out var mount))
            return null;

        var files = mount.Files.Values.Where(file => file.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
        foreach (var file in files.OrderByDescending(file => file.Extension == ".xml"))
        {
            if (mount.Loaded.TryGetValue(file, out var asset))
                return asset;
            if (AssetKind.Of(file) is { } kind)
                return mount.Loaded[file] = Read(kind, file);
        }
        return null;
    }

    private static AssetKind KindOf(Type type) =>
        AssetKind.Of(type) ?? throw new ArgumentException($"{type.Name} does not say how it is read: it needs IFileAsset.");

    private (Mounted, AssetFile)? Locate(AssetKind kind, string name)
    {
        foreach (var mountName in (ReadOnlySpan<string>)[name.Split('/')[0], Resources])
        {
            foreach (var extension in kind.Extensions)
            {
                if (_mounts.TryGetValue(mountName, out var mount) && mount.Files.TryGetValue(name + extension, out var file))
                    return (mount, file);
            }
        }
        return null;
    }

    private Asset Read(AssetKind kind, AssetFile file)
    {
        if (!_beingRead.Add(file))
            throw new ContentException(
                new ContentError(file.Location, 0, "It needs itself, by way of the files that it names."));

        try
        {
            var asset = kind.Read(file);
            asset.Name = file.Name;
            return asset;
        }
        catch (Exception problem) when (problem is not ContentException)
        {
            throw new ContentException(
                new ContentError(file.Location, 0, $"Cannot be read as a {kind.Type.Name}: {problem.Message}"));
        }
        finally
        {
            _beingRead.Remove(file);
        }
    }

    private string Suggest(Type type, string name) =>
        Spelling.Suggest(name, Files.Where(file => KindOf(type).Extensions.Contains(file.Extension)).Select(file => file.Name));
}
