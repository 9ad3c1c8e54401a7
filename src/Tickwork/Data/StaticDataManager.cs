/*
 * Keeps static records in one table per type and finds them by type and id. Each way of adding
 * ends in the private Add, which files a record under its entity type and that type's interfaces,
 * then queues one event for the whole batch. Lookups by id report what is missing through the
 * event manager and return null, while HasData, GetAllData and the predicate search treat a
 * missing table as empty.
 */
namespace Tickwork;

/// <summary>The store of all static records. The first record of an id stays; lists come in the order of arrival.</summary>
public class StaticDataManager(IEventManager eventManager) : IStaticDataManager
{
    protected virtual Dictionary<Type, OrderedDictionary<string, object?>> entityDatabase { get; } = [];

    public virtual void Load(Action<IService>? callback = null) => callback?.Invoke(this);

    public virtual void Cleanup() => entityDatabase.Clear();

    public virtual bool HasData<T>(string id) where T : class => TableOf<T>()?.ContainsKey(id) ?? false;

    public virtual T? GetData<T>(string id) where T : class =>
        RequireTable<T>() is { } table && TryFind(table, id, out T? record) ? record : null;

    public virtual IEnumerable<T> GetData<T>(Func<T, bool> predicate) where T : class =>
        TableOf<T>()?.Values.OfType<T>().Where(predicate) ?? [];

    /// <summary>
    /// All or nothing: with only "a" stored, asking for "a", "x", "y" reports "x", never reaches
    /// "y" and returns null. An empty ids array gives an empty result if the table exists.
    /// </summary>
    public virtual T[]? GetDataForIds<T>(string[] ids) where T : class
    {
        if (RequireTable<T>() is not { } table)
            return null;

        var records = new T[ids.Length];
        for (var i = 0; i < ids.Length; i++)
        {
            if (!TryFind(table, ids[i], out records[i]!))
                return null;
        }
        return records;
    }

    public virtual T[] GetAllData<T>() where T : class => TableOf<T>()?.Values.OfType<T>().ToArray() ?? [];

    public virtual void AddData<T>(T data) where T : class, IStaticData => Add([data.id], [data], typeof(T));

    public virtual void AddDataCollection<T>(string[] ids, T[] data) where T : class => Add(ids, data, typeof(T));

    public virtual void AddDataCollection(string[] ids, object[] data, Type entityType) => Add(ids, data, entityType);

    protected virtual void AddDataType<T>(string id, T data, Type entityType)
    {
        if (!entityDatabase.TryGetValue(entityType, out var table))
            entityDatabase[entityType] = table = [];
        // TryAdd leaves an existing entry alone, so adding an id twice keeps the first record and
        // its place in the order.
        table.TryAdd(id, data);
    }

    protected virtual void SendStaticDataEvent(Type[] types, string[] ids)
    {
        var added = eventManager.RequireEvent<StaticDataAddedEvent>();
        added.dataTypes = types;
        added.ids = ids;
        eventManager.QueueEvent(added);
    }

    private void Add<T>(string[] ids, T[] data, Type entityType)
    {
        // Checked up front because Zip would silently stop at the shorter array. On a mismatch
        // nothing is stored and no event is sent.
        if (ids.Length != data.Length)
        {
            eventManager.Report(this, new ArgumentException("ids and data Arrays must be the same length"));
            return;
        }

        // The entity type is the one the caller names, not the record's run-time type.
        // GetInterfaces leaves out base classes, so a lookup by a base class does not find records
        // added only as a derived one.
        Type[] kinds = [entityType, .. entityType.GetInterfaces()];
        foreach (var (id, record) in ids.Zip(data))
        {
            foreach (var kind in kinds)
                AddDataType(id, record, kind);
        }
        // Sent after the whole batch is stored, so that a listener can look up any of the ids.
        SendStaticDataEvent(kinds, ids);
    }

    private OrderedDictionary<string, object?>? TableOf<T>() => entityDatabase.GetValueOrDefault(typeof(T));

    private OrderedDictionary<string, object?>? RequireTable<T>()
    {
        var table = TableOf<T>();
        if (table is null)
            eventManager.Report(this, new DataNotFoundException($"Data type: {typeof(T).FullName} not found"));
        return table;
    }

    private bool TryFind<T>(OrderedDictionary<string, object?> table, string id, out T? record) where T : class
    {
        var found = table.TryGetValue(id, out var stored);
        if (!found)
            eventManager.Report(this, new DataNotFoundException($"Data id: {id} not found"));
        record = stored as T;
        return found;
    }
}
