using System.Text.Json;
using System.Text.Json.Nodes;

namespace Backend.GameServer.Replies;

/// <summary>
/// The description of one object that the client holds. A new one is sent whole; of a known one, only the members that
/// have changed.
/// </summary>
internal sealed class Replica(string type, long id)
{
    private readonly List<Member> _members = [];
    private readonly List<string> _lists = [];
    private readonly List<(string Key, Replica Replica)> _embedded = [];

    public string Type => type;

    public long Id => id;

    /// <summary>The edition of the object. When it changes, the object is sent whole again.</summary>
    public string Edition { get; set; } = "";

    /// <summary>Fields that go only with the whole object, because other code tells of their changes.</summary>
    public Func<Fields>? FieldsOfWhole { get; set; }

    public bool IsSentAtLogIn { get; set; } = true;

    public Place Place => new(type, id);

    public IEnumerable<Member> Members => _members;

    /// <summary>Sets a field for each property of <paramref name="fields"/>. To clear a field, describe it as null.</summary>
    public Replica Set(object fields)
    {
        foreach (var (key, value) in JsonSerializer.SerializeToNode(fields)!.AsObject())
            _members.Add(new Member(Place with { Key = key }, value, null));
        return this;
    }

    /// <summary>Sets a field that holds one server object. When it is no longer described, the client deletes it.</summary>
    public Replica Nest(string key, Nested nested) => Add(Place with { Key = key, NestedId = nested.Id }, nested);

    /// <summary>Adds server objects to a list. The client deletes those that are no longer described.</summary>
    public Replica List(string key, IEnumerable<Nested> items)
    {
        _lists.Add(key);
        foreach (var item in items)
            Add(Place with { Key = key, NestedId = item.Id, IsInList = true }, item);
        return this;
    }

    /// <summary>Makes another replica part of this one's whole record. Its changes still travel in records of its own.</summary>
    public void Embed(string key, Replica replica)
    {
        replica.IsSentAtLogIn = false;
        _embedded.Add((key, replica));
    }

    public JsonObject Whole(Func<Place, bool> isNew)
    {
        var record = FieldsOfWhole is null ? [] : JsonSerializer.SerializeToNode(FieldsOfWhole())!.AsObject();
        record.Insert(0, "id", id);
        foreach (var key in _lists)
            record[key] = new JsonArray();
        foreach (var (key, replica) in _embedded)
            record[key] = replica.Whole(isNew);
        return With(record, _members, isNew);
    }

    public JsonObject Partial(IEnumerable<Member> members, Func<Place, bool> isNew) =>
        With(new JsonObject { ["id"] = id, ["partial"] = true }, members, isNew);

    private static JsonObject With(JsonObject record, IEnumerable<Member> members, Func<Place, bool> isNew)
    {
        foreach (var (place, described, extras) in members)
        {
            var value = described?.DeepClone();
            if (extras is not null)
            {
                foreach (var (key, extra) in JsonSerializer.SerializeToNode(extras(isNew(place)))!.AsObject())
                    value![key] = extra?.DeepClone();
            }

            if (place.IsInList)
                (record[place.Key!] ??= new JsonArray()).AsArray().Add(value);
            else
                record[place.Key!] = value;
        }

        return record;
    }

    private Replica Add(Place place, Nested nested)
    {
        var record = JsonSerializer.SerializeToNode(nested.Fields)!.AsObject();
        record.Insert(0, "id", nested.Id);
        _members.Add(new Member(place, record, nested.Extras));
        return this;
    }

    /// <summary>A field or a nested object: the unit that is compared and sent.</summary>
    internal sealed record Member(Place Place, JsonNode? Value, Func<bool, object>? Extras);
}

/// <summary>A server object inside a <see cref="Replica"/>. It is sent whole whenever one of its fields has changed.</summary>
/// <param name="Id">The id by which the client holds it.</param>
/// <param name="Fields">An object whose properties are named as the client reads them.</param>
/// <param name="Extras">Fields that are sent along but not compared. The argument says whether the object is new.</param>
internal sealed record Nested(long Id, object Fields, Func<bool, object>? Extras = null);

/// <summary>The address of an object, of one of its fields, or of an object nested in it.</summary>
internal sealed record Place(string Type, long Id, string? Key = null, long? NestedId = null, bool IsInList = false);
