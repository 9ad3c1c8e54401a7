using System.Buffers;
using System.Globalization;
using System.Text.Json;
using Engine.Hosting;

namespace Engine.Platform;

/// <summary>
/// Small values that outlast the program, by exact key. A change is on disk within a second, or when <see cref="Save"/> returns.
/// The file before the last is kept too, and is read when the last is damaged or missing.
/// </summary>
public sealed class Preferences
{
    private const double SecondsBetweenSaves = 1;

    private readonly string _path;
    private readonly SortedDictionary<string, string> _values = new(StringComparer.Ordinal);
    private bool _hasChanged;
    private double _nextSave;
    private Task<string?> _writing = Task.FromResult<string?>(null);

    /// <exception cref="CannotStartException"/>
    internal Preferences(string path)
    {
        _path = path;
        try
        {
            _hasChanged = !TryLoad(path) && TryLoad(PreviousPath);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            // Going on without them would make a new player of an old one.
            throw new CannotStartException($"The settings in {path} cannot be read: {problem.Message}");
        }
    }

    public IEnumerable<string> Keys => _values.Keys;

    private string PreviousPath => _path + ".previous";

    public bool Has(string key) => _values.ContainsKey(key);

    public string GetString(string key, string fallback = "") => _values.GetValueOrDefault(key, fallback);

    public int GetInt(string key, int fallback = 0) => Get(key, fallback);

    public float GetFloat(string key, float fallback = 0) => Get(key, fallback);

    public void SetString(string key, string value)
    {
        _hasChanged |= _values.GetValueOrDefault(key) != value;
        _values[key] = value;
    }

    public void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public void SetFloat(string key, float value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public void Delete(string key) => _hasChanged |= _values.Remove(key);

    public void Save()
    {
        FinishWriting();
        BeginWriting();
        FinishWriting();
    }

    /// <summary>Keeps the values as they are now in a file of their own, before ones that cannot be read are replaced.</summary>
    public void KeepCopy() => AtomicFile.WriteDurably(AtomicFile.FreeName(_path + ".damaged"), ToJson());

    internal void SaveWhenDue()
    {
        if (!_writing.IsCompleted || Time.RealSinceStart < _nextSave)
            return;

        FinishWriting();
        if (_hasChanged)
            _nextSave = Time.RealSinceStart + SecondsBetweenSaves;
        BeginWriting();
        if (Runtime.Host.WaitsForWork)
            FinishWriting();
    }

    /// <summary>Writes on another thread, since waiting for the disk can take longer than a frame.</summary>
    private void BeginWriting()
    {
        if (!_hasChanged)
            return;

        _hasChanged = false;
        _writing = Task.Factory.StartNew(json => Write((byte[])json!), ToJson());
    }

    private void FinishWriting()
    {
        if (_writing.Result is not { } failure)
            return;

        _hasChanged = true;
        _writing = Task.FromResult<string?>(null);
        Log.ErrorOnce($"The preferences cannot be saved: {failure}");
    }

    /// <summary>Returns what went wrong, if anything.</summary>
    private string? Write(byte[] json)
    {
        try
        {
            AtomicFile.WriteDurably(_path, json, PreviousPath);
            return null;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            return problem.Message;
        }
    }

    private byte[] ToJson()
    {
        var json = new ArrayBufferWriter<byte>();
        using (var writer = new Utf8JsonWriter(json, new JsonWriterOptions { Indented = true }))
        {
            writer.WriteStartObject();
            foreach (var (key, value) in _values)
                writer.WriteString(key, value);
            writer.WriteEndObject();
        }

        return json.WrittenSpan.ToArray();
    }

    private T Get<T>(string key, T fallback) where T : IParsable<T> =>
        T.TryParse(_values.GetValueOrDefault(key), CultureInfo.InvariantCulture, out var value) ? value : fallback;

    private bool TryLoad(string path)
    {
        if (!Path.Exists(path))
            return false;

        try
        {
            using var document = JsonDocument.Parse(File.ReadAllBytes(path));
            foreach (var entry in document.RootElement.EnumerateObject())
                _values[entry.Name] = entry.Value.ToString();
            return true;
        }
        catch (Exception problem) when (problem is JsonException or InvalidOperationException)
        {
            // The file may hold the only key to the player's account: set it aside rather than write over it.
            AtomicFile.SetAside(path);
            Log.Warning($"{path} is damaged ({problem.Message}). It is kept as *.damaged.");
            return false;
        }
    }
}
