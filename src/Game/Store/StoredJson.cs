using Game.Serialization;

namespace Game.Store;

/// <summary>Keeps a small record in the preferences, as JSON.</summary>
internal static class StoredJson
{
    /// <summary>Text that is absent, or is no JSON object, gives a new record.</summary>
    public static T Load<T>(string key) where T : ISerializable, new()
    {
        var record = new T();
        if (Json.Deserialize(Runtime.Preferences.GetString(key)) is IDictionary<string, object?> stored)
            JsonSerializable.Deserialize(record, stored);

        return record;
    }

    public static void Save(string key, ISerializable record) =>
        Runtime.Preferences.SetString(key, Json.Serialize(JsonSerializable.Serialize(record)));
}
