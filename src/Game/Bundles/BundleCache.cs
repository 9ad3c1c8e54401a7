using Engine.Platform;

namespace Game.Bundles;

/// <summary>
/// Downloaded archives on disk, by name and hash. It keeps the latest of each bundle. It only saves downloads, so no trouble
/// with it is an error.
/// </summary>
internal sealed class BundleCache(string folder)
{
    public static BundleCache OfUser => new(Path.Combine(Runtime.Host.Folders.Cache, "bundles"));

    public bool Holds(string name, Hash128 hash) => hash.IsValid && File.Exists(FileOf(name, hash));

    /// <summary>The bundle's files; null if the stored archive has been damaged since it was stored.</summary>
    public Dictionary<string, byte[]>? Unpack(string name, Hash128 hash)
    {
        try
        {
            return BundleArchive.Unpack(File.ReadAllBytes(FileOf(name, hash)), hash);
        }
        catch (Exception problem) when (problem is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The cached bundle {name} is of no use: {problem.Message}");
            return null;
        }
    }

    public void Store(string name, Hash128 hash, byte[] archive)
    {
        var file = FileOf(name, hash);
        try
        {
            AtomicFile.Write(file, archive);
            foreach (var older in Directory.GetFiles(Path.Combine(folder, name)).Except([file]))
                File.Delete(older);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The bundle {name} could not be cached: {problem.Message}");
        }
    }

    public void Clear()
    {
        try
        {
            if (Directory.Exists(folder))
                Directory.Delete(folder, recursive: true);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The cached bundles could not be deleted: {problem.Message}");
        }
    }

    private string FileOf(string name, Hash128 hash) => Path.Combine(folder, name, hash.ToString());
}
