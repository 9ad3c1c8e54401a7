using System.Buffers;
using System.Globalization;
using System.Text.Json;
using Engine.Hosting;

namespace Engine.Platform;

/// <summary>
/// Small values that outlast the program, by exact key. A change is on disk within a second, or when <see cref="Save"/> returns.
/// </summary>
public sealed class Preferences
{
    private const double SecondsBetweenSaves = 1;

    private readonly string _path;
    private readonly SortedDictionary<string, string> _values = new(StringComparer.Ordinal);
    private bool _hasChanged;
    private double _nextSave;

    /// <exception cref="CannotStartException"/>
    internal Preferences(string path)
    {
        _path = path;
        try
        {
            if (Path.Exists(path))
                Load();
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            // Going on without them would make a new player of an old one.
            throw new CannotStartException($"The settings in {path} cannot be read: {problem.Message}");
        }
    }

    public IEnumerable<string> Keys => _values.Keys;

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
        if (!_hasChanged)
            return;

        var json = new ArrayBufferWriter<byte>();
        using (var writer = new Utf8JsonWriter(json, new JsonWriterOptions { Indented = true }))
        {
            writer.WriteStartObject();
            foreach (var (key, value) in _values)
                writer.WriteString(key, value);
            writer.WriteEndObject();
        }

        try
        {
            AtomicFile.Write(_path, json.WrittenSpan, isPrivate: true);
            _hasChanged = false;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.ErrorOnce($"The preferences cannot be saved: {problem.Message}");
        }
    }

    internal void SaveWhenDue()
    {
        if (!_hasChanged || Time.RealSinceStart < _nextSave)
            return;

        _nextSave = Time.RealSinceStart + SecondsBetweenSaves;
        Save();
    }

    private T Get<T>(string key, T fallback) where T : IParsable<T> =>
        T.TryParse(_values.GetValueOrDefault(key), CultureInfo.InvariantCulture, out var value) ? value : fallback;

    private void Load()
    {
        try
        {
            using var document = JsonDocument.Parse(File.ReadAllBytes(_path));
            foreach (var entry in document.RootElement.EnumerateObject())
                _values[entry.Name] = entry.Value.ToString();
        }
        catch (Exception problem) when (problem is JsonException or InvalidOperationException)
        {
            // The file may hold the only key to the player's account: set it aside rather than write over it.
            File.Move(_path, _path + ".damaged", overwrite: true);
            Log.Warning($"{_path} is damaged ({problem.Message}). Starting without preferences; it is kept as *.damaged.");
        }
    }
}
