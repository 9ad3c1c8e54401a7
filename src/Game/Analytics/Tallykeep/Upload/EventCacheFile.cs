using System.Text;
using Engine.Platform;
using Game.Serialization;

namespace Game.Analytics.Tallykeep;

/// <summary>The events that wait for upload, as a JSON array in a file. Any thread may call it.</summary>
internal static class EventCacheFile
{
    private static readonly Lock Gate = new();

    /// <summary>A file that is missing or cannot be read counts as empty.</summary>
    public static List<EventTable> Read(string path)
    {
        try
        {
            lock (Gate)
                return Json.Deserialize(File.ReadAllBytes(path)) is List<object?> events ? TablesOf(events) : [];
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            return [];
        }
    }

    /// <summary>A failure is only a warning, since an error would become one more event to save.</summary>
    public static void Write(string path, List<EventTable> events)
    {
        try
        {
            lock (Gate)
                AtomicFile.WriteDurably(path, Encoding.UTF8.GetBytes(Json.Serialize(events, new StringBuilder())));
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The event cache cannot be saved: {problem.Message}");
        }
    }

    private static List<EventTable> TablesOf(List<object?> nodes) => [.. nodes.OfType<ArrayDict>().Select(TableOf)];

    private static EventTable TableOf(ArrayDict node)
    {
        var table = new EventTable();
        foreach (var (key, value) in node)
        {
            table[key] = value switch
            {
                ArrayDict nested => TableOf(nested),
                List<object?> list => TablesOf(list),
                _ => value,
            };
        }

        return table;
    }
}
