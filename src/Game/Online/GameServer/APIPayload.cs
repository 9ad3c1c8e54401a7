using System.Collections;
using Game.Serialization;
using Record = System.Collections.Generic.IDictionary<string, object?>;

namespace Game.Online.GameServer;

/// <summary>
/// The records of a reply or a realtime message. Making it applies the updates and deletions to the
/// <see cref="RootObjectStore"/>, in their order; the ephemeral records, which are meant for the caller alone, stay here.
/// </summary>
public sealed class APIPayload
{
    private const string ActionKey = "action";

    private readonly List<Record> _ephemeral = [];

    public APIPayload(byte[] json) : this(Json.Deserialize(json))
    {
    }

    public APIPayload(string json) : this(Json.Deserialize(json))
    {
    }

    /// <param name="parsed">A record or a list of records; anything else holds none.</param>
    public APIPayload(object? parsed)
    {
        Body = Observer is null ? parsed : Observer(parsed);
        foreach (var record in RecordsIn(Body))
            Process(record);
    }

    /// <summary>Lets tests exchange each parsed tree for one that notes which keys are read.</summary>
    public static Func<object?, object?>? Observer { get; set; }

    /// <summary>The whole parsed tree, for the few replies that are plain JSON.</summary>
    public object? Body { get; }

    /// <summary>Copies of the ephemeral records, without their "action".</summary>
    public IReadOnlyList<Record> responseData =>
        _ephemeral.ConvertAll(record => record.Where(entry => entry.Key != ActionKey).ToDictionary());

    private static RootObjectStore Store => ServiceManager.Resolve<RootObjectStore>();

    /// <summary>The objects that the ephemeral records hold under the key.</summary>
    public List<Record> GetResponseData(string key) =>
        [.. _ephemeral.Select(record => record.TryGetValue(key, out var value) ? value : null).OfType<Record>()];

    /// <summary>The value of the first ephemeral record that has the key.</summary>
    public object? GetObjectByKey(string key) =>
        key == ActionKey ? null : _ephemeral.Find(record => record.ContainsKey(key))?[key];

    /// <summary>Merges every object under the key into <paramref name="target"/>.</summary>
    public void DeserializeInto(string key, ISerializable target)
    {
        foreach (var record in GetResponseData(key))
            Load(target, record, ListMode.kMerge);
    }

    /// <summary>Merges every ephemeral record, whole, into <paramref name="target"/>.</summary>
    public void DeserializeInto(ISerializable target)
    {
        foreach (var record in _ephemeral)
            Load(target, record, ListMode.kMerge);
    }

    private static IEnumerable<Record> RecordsIn(object? node) => node switch
    {
        Record record => [record],
        IList list => list.OfType<Record>(),
        _ => [],
    };

    private void Process(Record record)
    {
        record.TryGetValue(ActionKey, out var action);
        switch (action)
        {
            case "ephemeral":
                _ephemeral.Add(record);
                break;
            case "update":
                ForEachObject(record, Update);
                break;
            case "delete":
                ForEachObject(record, Delete);
                break;
        }
    }

    private static void ForEachObject(Record record, Action<string, Record> apply)
    {
        foreach (var (serverKey, value) in record)
        {
            foreach (var fields in RecordsIn(value))
                apply(serverKey, fields);
        }
    }

    private static void Update(string serverKey, Record fields)
    {
        if (Store.TargetOf(serverKey, fields) is { } target)
            Load(target, fields, JsonSerializable.IsPartial(fields) ? ListMode.kMerge : ListMode.kReplace);
    }

    private static void Delete(string serverKey, Record fields) =>
        Store.DeleteChildMostObject(serverKey, RootObjectStore.IdOf(serverKey, fields), fields);

    private static void Load(ISerializable target, Record fields, ListMode mode)
    {
        using var stream = ServiceManager.Resolve<StreamFactoryService>().CreateLoadStream(fields, mode);
        target.Serialize(stream);
    }
}
