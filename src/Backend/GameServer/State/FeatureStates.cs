using System.Reflection;

namespace Backend.GameServer.State;

/// <summary>The states of the features in one save. One that no feature knows stays JSON, and so is kept.</summary>
internal sealed class FeatureStates(Dictionary<string, object> byName)
{
    private static readonly Dictionary<string, Type> Types = typeof(FeatureStates).Assembly.GetTypes()
        .Where(type => type.IsDefined(typeof(StoredAttribute)))
        .ToDictionary(type => type.GetCustomAttribute<StoredAttribute>()!.Name);

    public FeatureStates() : this([]) { }

    public IReadOnlyDictionary<string, object> ByName => byName;

    /// <summary>Null if no feature knows the name.</summary>
    public static Type? TypeOf(string name) => Types.GetValueOrDefault(name);

    public T Get<T>() where T : class, new()
    {
        var name = NameOf<T>.Value
            ?? throw new NotSupportedException($"{typeof(T).Name} needs a [Stored] name to be kept in a save.");
        if (!byName.TryGetValue(name, out var state))
            byName[name] = state = new T();
        return (T)state;
    }

    /// <summary>Keeps the name of a state, because every request asks for dozens of them.</summary>
    private static class NameOf<T>
    {
        public static readonly string? Value = typeof(T).GetCustomAttribute<StoredAttribute>()?.Name;
    }
}
