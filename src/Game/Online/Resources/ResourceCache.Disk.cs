using System.Collections;
using System.Text;
using Engine.Platform;
using Game.Online.GameServer;
using Game.Serialization;

namespace Game.Online.Resources;

// The disk cache pays off against a distant server. With the backend on the same machine, the game leaves it off.
public partial class ResourceCache
{
    private readonly List<IDictionary<string, object?>> _unsaved = [];
    private bool _diskCachingEnabled;

    public static string CacheFolder => Runtime.Host.Folders.Cache + "/ResourceCache";

    /// <summary>Turns the disk cache on, loads what it holds, and asks the server what has changed since.</summary>
    public void LoadCache(RootObjectStore store)
    {
        _diskCachingEnabled = true;
        string[] files = Directory.Exists(CacheFolder) ? Directory.GetFiles(CacheFolder) : [];
        foreach (var file in files.Where(file => Path.GetExtension(file) == ".json").Order(StringComparer.Ordinal))
        {
            try
            {
                Index(Read(file, store));
            }
            catch (Exception problem)
            {
                Log.Error($"Error loading cached resource file {Path.GetFullPath(file)}.");
                Log.Exception(problem);
            }
        }
        RefreshWithServer();
    }

    private static Resource Read(string file, RootObjectStore store)
    {
        if (Json.Deserialize(File.ReadAllBytes(file)) is not IDictionary<string, object?> record
            || store.TryCreate(typeof(Resource), record) is not Resource resource)
            throw new InvalidDataException("Expected the record of a definition, with its \"root_type\".");

        using var stream = ServiceManager.Resolve<StreamFactoryService>().CreateLoadStream(record, ListMode.kMerge);
        resource.Serialize(stream);
        return resource;
    }

    private void KeepOnDisk(object? records)
    {
        if (!_diskCachingEnabled || records is not IList list)
            return;

        _unsaved.AddRange(list.OfType<IDictionary<string, object?>>());
        ServiceManager.Resolve<CoroutineService>().StartNew("save_resource_cache", SaveAtEndOfFrame());
    }

    private IEnumerator SaveAtEndOfFrame()
    {
        yield return Yielders.EndOfFrame;
        SaveCache();
    }

    private void SaveCache()
    {
        foreach (var record in _unsaved)
        {
            try
            {
                // The name comes from the server: only a number is sure to stay inside the folder.
                var path = FormattableString.Invariant($"{CacheFolder}/{RootObjectStore.IdOf("a definition", record)}.json");
                AtomicFile.Write(path, Encoding.UTF8.GetBytes(Json.Serialize(record)));
            }
            catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or InvalidDataException)
            {
                Log.Exception(problem);
            }
        }
        _unsaved.Clear();
    }
}
