/*
 * Stores records as JSON files named after their ids. MarkDirty only collects records; the looping
 * timer writes the collected ones through SerializeDirty, which then empties the collection, and
 * Dispose does so one last time. Serialize writes a record at once. Reading and writing share one
 * format, which limits the JSON to properties with an explicit JSON name.
 */
using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Tickwork;

/// <summary>Keeps each saved record in a JSON file of its own, and writes the changed ones twice a second.</summary>
public class JsonSerializer : ISerializer, ITimerListener, IDisposable
{
    public const float SERIALIZATION_INTERVAL = 0.5f;

    /// <summary>
    /// Amounts are doubles and may become infinite or NaN, which the serializer refuses to write by
    /// default. A null where the type allows none fails the read.
    /// </summary>
    private static readonly JsonSerializerOptions Format = new()
    {
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        RespectNullableAnnotations = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepNamedProperties } },
    };

    private readonly string _path;
    private readonly ITimerService _timerService;
    private readonly Dictionary<string, object> _dirtyData = [];
    private readonly uint _requestId;

    public JsonSerializer(string path, ITimerService timerService)
    {
        _path = path;
        _timerService = timerService;
        Directory.CreateDirectory(path);
        timerService.Subscribe(this, SERIALIZATION_INTERVAL, out _requestId, loop: true);
    }

    public ISimulationLog Log { get; init; } = TraceLog.Instance;

    public virtual void UpdateProgression(float progression) { }

    public virtual void OnTimerEnded(ulong count, DateTime logicalFireTime)
    {
        if (_dirtyData.Count > 0)
            SerializeDirty();
    }

    public virtual void OnUnsubscribe() { }

    /// <summary>
    /// The dictionary holds the record itself, not its values, so a second mark changes nothing: an
    /// amount marked at 5 and again at 8 is written once, as 8.
    /// </summary>
    public virtual void MarkDirty<T>(string savedId, T record) where T : class => _dirtyData.TryAdd(savedId, record);

    public virtual void SerializeDirty()
    {
        foreach (var (savedId, record) in _dirtyData)
            Serialize(savedId, record);
        _dirtyData.Clear();
    }

    public virtual void Serialize<T>(string savedId, T record) where T : class
    {
        // Written aside and renamed, so that a crash leaves the old record and not half of the new one.
        var file = GetSaveFilePath(savedId);
        var draft = file + ".tmp";
        // From SerializeDirty T is just object, so the record's runtime type is passed to choose
        // the properties.
        File.WriteAllText(draft, System.Text.Json.JsonSerializer.Serialize(record, record.GetType(), Format));
        File.Move(draft, file, overwrite: true);
    }

    public virtual bool Deserialize<T>(string savedId, [NotNullWhen(true)] out T? record) where T : class
    {
        var file = GetSaveFilePath(savedId);
        try
        {
            record = File.Exists(file) ? System.Text.Json.JsonSerializer.Deserialize<T>(File.ReadAllText(file), Format) : null;
        }
        catch (Exception failure)
        {
            // An unreadable file is logged and answered like a missing one, with false, so the
            // caller goes on without a stored record.
            Log.Error($"{file}: {failure.Message}");
            record = null;
        }
        return record is not null;
    }

    /// <summary>
    /// File.Delete accepts a missing file, so a record that was never written can be deleted too.
    /// </summary>
    public virtual void Delete(string savedId) => File.Delete(GetSaveFilePath(savedId));

    /// <summary>Ids come from content, so they are escaped: none can name a file outside the folder.</summary>
    public string GetSaveFilePath(string fileName) => Path.Join(_path, $"{Uri.EscapeDataString(fileName)}.json");

    /// <summary>Writes what is still waiting and stops the timer.</summary>
    public void Dispose()
    {
        _timerService.Unsubscribe(_requestId);
        SerializeDirty();
        GC.SuppressFinalize(this);
    }

    private static void KeepNamedProperties(JsonTypeInfo type)
    {
        // Counting down keeps the indexes still to be visited valid when RemoveAt shifts the later
        // ones.
        for (var i = type.Properties.Count - 1; i >= 0; i--)
        {
            var property = type.Properties[i];
            if (property.AttributeProvider is MemberInfo member && member.IsDefined(typeof(JsonPropertyNameAttribute)))
                property.Order = Depth(member.DeclaringType);
            else
                type.Properties.RemoveAt(i);
        }

        // A base class's keys come first.
        static int Depth(Type? type) => type is null ? 0 : 1 + Depth(type.BaseType);
    }
}
