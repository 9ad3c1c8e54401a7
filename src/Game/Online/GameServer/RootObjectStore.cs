using System.Reflection;
using Game.Serialization;

namespace Game.Online.GameServer;

/// <summary>
/// Holds the replicas of the server's objects by type key and id. Every load stream takes its nested server objects from here,
/// so that there is one instance of each, however many records mention it.
/// </summary>
public sealed partial class RootObjectStore : ISerializableFactory, IDeleteListener
{
    private readonly Dictionary<string, Dictionary<long, RootObject>> _instances = [];
    private readonly Dictionary<string, Type> _typesByKey = [];
    private readonly Dictionary<Type, string> _keysByType = [];
    private readonly HashSet<(string ServerKey, long Id)> _goneForGood = [];
    private readonly StreamFactoryService _streams = ServiceManager.Resolve<StreamFactoryService>();

    public RootObjectStore(Assembly gameAssembly)
    {
        foreach (var assembly in new[] { typeof(RootObjectStore).Assembly, gameAssembly }.Distinct())
            RegisterFromAssembly(assembly);
        _streams.AddGlobalISerializableFactory(this);
        _streams.AddGlobalDeleteListener(this);
    }

    /// <summary>Names this set of replicas to the server, which takes commands only from the one that logged in last.</summary>
    public string SessionId { get; } = Guid.NewGuid().ToString("N");

    /// <summary>The registered store's object with this id, if it has one.</summary>
    public static T? Held<T>(long id) where T : RootObject => ServiceManager.Resolve<RootObjectStore>().Get<T>(id);

    public void RegisterFromAssembly(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            if (type.GetCustomAttribute<RegisterAttribute>() is { } marker)
                RegisterObjectType(type, marker.serverKey);
        }
    }

    public void RegisterObjectType(Type type, string serverKey)
    {
        _typesByKey[serverKey] = type;
        _keysByType[type] = serverKey;
    }

    public RootObject? Get(string serverKey, long id) => _instances.GetValueOrDefault(serverKey)?.GetValueOrDefault(id);

    public T? Get<T>(long id) where T : RootObject => (T?)Get(KeyOf<T>(), id);

    public RootObject? GetOrCreate(string serverKey, long id) => Get(serverKey, id) ?? Create(serverKey, id);

    public T GetOrCreate<T>(long id) where T : RootObject => (T)GetOrCreate(KeyOf<T>(), id)!;

    /// <summary>An empty object in the place of any that was held; null, with an error, if the key has no class.</summary>
    public RootObject? Create(string serverKey, long id)
    {
        if (!_typesByKey.TryGetValue(serverKey, out var type))
        {
            Log.Error($"Invalid root object type: {serverKey}");
            return null;
        }

        if (!_instances.TryGetValue(serverKey, out var held))
            _instances[serverKey] = held = [];
        var created = (RootObject)Activator.CreateInstance(type, nonPublic: true)!;
        created.id = id;
        return held[id] = created;
    }

    /// <summary>The objects of exactly this class; null if there has never been one.</summary>
    public IReadOnlyCollection<RootObject>? All(Type type) =>
        _keysByType.TryGetValue(type, out var serverKey) ? _instances.GetValueOrDefault(serverKey)?.Values : null;

    public IEnumerable<T> All<T>() where T : RootObject => _instances.GetValueOrDefault(KeyOf<T>())?.Values.Cast<T>() ?? [];

    public RootObject? GetFirstAvailableInstance(Type type) => _keysByType.TryGetValue(type, out var key) ? First(key) : null;

    public T? GetFirstAvailableInstance<T>() where T : RootObject => (T?)First(KeyOf<T>());

    /// <summary>
    /// Deletes the object if the record holds no more than its id, and else the items in it that the record names.
    /// </summary>
    public void DeleteChildMostObject(string serverKey, long id, IDictionary<string, object?> record)
    {
        if (Get(serverKey, id) is not { } target)
        {
            Log.Warning(FormattableString.Invariant($"Unable to find {serverKey} with id {id}"));
            return;
        }

        using var stream = _streams.CreateDeleteStream(record);
        stream.DeleteChildMost(target);
    }

    public bool CanCreate(Type type) => type.IsAssignableTo(typeof(RootObject));

    /// <summary>A field of a base class takes any subclass: the record then says which in its "root_type".</summary>
    public ISerializable? TryCreate(Type type, IDictionary<string, object?> dict)
    {
        var serverKey = _keysByType.GetValueOrDefault(type)
            ?? (dict.TryGetValue("root_type", out var named) ? named as string : null);
        return serverKey is null ? null : TargetOf(serverKey, dict);
    }

    public void OnDeleted(object deletedObject)
    {
        if (deletedObject is not RootObject deleted || !_keysByType.TryGetValue(deleted.GetType(), out var serverKey))
            return;

        _instances.GetValueOrDefault(serverKey)?.Remove(deleted.id);
        if (deleted.StaysDeleted)
            _goneForGood.Add((serverKey, deleted.id));
    }

    internal static long IdOf(string serverKey, IDictionary<string, object?> record) =>
        record.TryGetValue("id", out var id) && id is long or int
            ? Node.ToLong(id)
            : throw new InvalidDataException($"A record of {serverKey} needs an integer id, but has '{id}'.");

    /// <summary>The object that a record updates. Only a full record brings a new one into being.</summary>
    internal RootObject? TargetOf(string serverKey, IDictionary<string, object?> record)
    {
        var id = IdOf(serverKey, record);
        var mayCreate = !JsonSerializable.IsPartial(record) && !_goneForGood.Contains((serverKey, id));
        return mayCreate ? GetOrCreate(serverKey, id) : Get(serverKey, id);
    }

    private RootObject? First(string serverKey)
    {
        if (!_instances.TryGetValue(serverKey, out var held))
            return null;

        using var instances = held.Values.GetEnumerator();
        return instances.MoveNext() ? instances.Current : null;
    }

    private string KeyOf<T>() => _keysByType.GetValueOrDefault(typeof(T))
        ?? throw new InvalidOperationException($"{typeof(T).Name} is not registered under a server type key.");
}
