using System.Reflection;
using System.Text.Json;

namespace Backend.GameServer.State;

/// <summary>The states of the features in one save. Each stays JSON until it is asked for, so an unknown one is kept.</summary>
internal sealed class FeatureStates(Dictionary<string, object> byName, JsonSerializerOptions? json)
{
    public FeatureStates() : this([], null) { }

    public IReadOnlyDictionary<string, object> ByName => byName;

    public T Get<T>() where T : class, new()
    {
        var name = typeof(T).GetCustomAttribute<StoredAttribute>()?.Name
            ?? throw new NotSupportedException($"{typeof(T).Name} needs a [Stored] name to be kept in a save.");
        var state = byName.GetValueOrDefault(name) switch
        {
            null => new T(),
            JsonElement stored => stored.Deserialize<T>(json)!,
            var known => (T)known,
        };
        byName[name] = state;
        return state;
    }
}
