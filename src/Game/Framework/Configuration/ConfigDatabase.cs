using System.Globalization;
using Engine.Assets;
using Game.Serialization;

namespace Game.Framework;

/// <summary>
/// The program's environment by name, letter case ignored. A value comes from the first of: an override for this session,
/// an override saved in the preferences, the loaded configuration file. Only a file makes a name known; asking for an unknown
/// one throws, so test optional names with <see cref="HasKey"/>.
/// </summary>
public static class ConfigDatabase
{
    private const string ConfigFileKey = "config_file_key";
    private const string DefaultConfigFile = "config-defaults";

    private static readonly Dictionary<string, string> Database = new(StringComparer.OrdinalIgnoreCase);
    private static readonly Dictionary<string, string> SessionOverrides = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Whether this is the configuration that players get.</summary>
    public static bool IsProduction => Find("env") == "production";

    /// <summary>
    /// Loads the preferred configuration file. One that this version of the game does not have is preferred no longer: nobody
    /// could start the game to choose another.
    /// </summary>
    public static void Init()
    {
        if (GetConfigAsset() is null)
            SetPreferredConfigFile(DefaultConfigFile);
        SetConfigValuesFromFile(GetConfigFileName());
    }

    public static string GetConfigFileName()
    {
        if (Runtime.Preferences.GetString(ConfigFileKey) is { Length: > 0 } preferred)
            return preferred;

        SetPreferredConfigFile(DefaultConfigFile);
        return DefaultConfigFile;
    }

    /// <summary>Chooses the file that <see cref="Init"/> loads from now on.</summary>
    public static void SetPreferredConfigFile(string configFileName) =>
        Runtime.Preferences.SetString(ConfigFileKey, configFileName);

    public static bool HasConfigFile(string filename) => ReadFile(filename) is not null;

    /// <summary>The text of the preferred configuration file.</summary>
    public static string? GetConfigAsset() => ReadFile(GetConfigFileName());

    /// <summary>Merges a file over what is loaded. One that is missing or broken is logged and changes nothing.</summary>
    public static void SetConfigValuesFromFile(string fileName)
    {
        if (ReadFile(fileName) is { } json)
            SetConfigValues(json);
        else
            Log.Error("Cannot find config file in Resource directory");
    }

    public static bool HasKey(string key) => Database.ContainsKey(key);

    public static IReadOnlyCollection<string> GetAllValueNames() => Database.Keys;

    public static string GetString(string name)
    {
        name = name.Trim();
        if (!Database.TryGetValue(name, out var loaded))
            throw Unknown($"Could not find '{name}' in ConfigDatabase, check config-defaults.xml");

        if (SessionOverrides.TryGetValue(name, out var forSession))
            return forSession;
        return Runtime.Preferences.Has(name) ? Runtime.Preferences.GetString(name).Trim() : loaded;
    }

    /// <summary>The value of a setting that may be left out.</summary>
    public static string? Find(string name) => HasKey(name) ? GetString(name) : null;

    /// <summary>0 when the value is not a whole number.</summary>
    public static int GetInt(string name) =>
        int.TryParse(GetString(name), CultureInfo.InvariantCulture, out var value) ? value : 0;

    public static float GetFloat(string name) => float.Parse(GetString(name), NumberStyles.Float, CultureInfo.InvariantCulture);

    public static bool GetBool(string name) => bool.Parse(GetString(name));

    public static bool GetBool(string name, bool defaultValue) => HasKey(name) ? GetBool(name) : defaultValue;

    /// <summary>Overrides a known name: for this session, or with <paramref name="persist"/> until it is reset.</summary>
    public static void SetString(string name, string value, bool persist)
    {
        RequireKnown(name);
        if (!persist)
        {
            SetSessionOverride(name, value);
            return;
        }

        SessionOverrides.Remove(name);
        Runtime.Preferences.SetString(name.Trim(), value.Trim());
    }

    public static void SetInt(string name, int value, bool persist) => SetString(name, TextOf(value), persist);

    public static void SetFloat(string name, float value, bool persist) => SetString(name, TextOf(value), persist);

    public static void SetBool(string name, bool value, bool persist) => SetString(name, TextOf(value), persist);

    /// <summary>Overrides a name for this session, also before the file that knows it is loaded.</summary>
    public static void SetSessionOverride(string name, string value) => SessionOverrides[name] = value;

    /// <summary>Removes both overrides of a known name.</summary>
    public static void Reset(string name)
    {
        RequireKnown(name);
        SessionOverrides.Remove(name);
        Runtime.Preferences.Delete(name);
    }

    internal static void SetConfigValues(string json)
    {
        if (Json.Deserialize(json) is not ArrayDict members)
        {
            Log.Error("Config is invalid json");
            return;
        }

        foreach (var (name, value) in members)
            Database[name] = TextOf(value);
    }

    internal static void Clear()
    {
        Database.Clear();
        SessionOverrides.Clear();
    }

    private static string? ReadFile(string name) => PlainName.IsValid(name) ? Runtime.Assets.Find<TextAsset>(name)?.Text : null;

    private static string TextOf(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    private static void RequireKnown(string name)
    {
        if (!HasKey(name))
            throw Unknown($"Could not find '{name}' in Config");
    }

    private static KeyNotFoundException Unknown(string message)
    {
        Log.Error(message);
        return new KeyNotFoundException(message);
    }
}
