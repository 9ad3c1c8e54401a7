/*
 * Rebuilds a client's objects from the records it receives. Apply takes the records in order, as
 * later ones build on earlier ones, and passes each to Merge or Delete. Merge calls itself for
 * nested objects, so that they too can be found by type and id.
 */
namespace Backend.Tests.Support;

/// <summary>The objects of a client: update records are merged by type and id, and nested objects are shared.</summary>
public sealed class Mirror
{
    /// <summary>
    /// Gives the type under which the objects in a field are stored: a goal with id 5 in the field
    /// goals becomes idle_goal 5. A field that is not named here is kept only as a value of its
    /// owner.
    /// </summary>
    private static readonly Dictionary<string, string> NestedTypes = new()
    {
        ["character"] = "character",
        ["main_content"] = "idle_content",
        ["generators"] = "idle_generator",
        ["goals"] = "idle_goal",
        ["wallet"] = "currency",
        ["collection"] = "agent",
        ["costumes"] = "costume",
        ["materials"] = "material",
        ["generator_upgrades"] = "generator_upgrade",
        ["resources"] = "resource",
    };

    private readonly Dictionary<(string Type, long Id), JsonObject> _objects = [];

    public JsonNode? this[string type, long id] => _objects.GetValueOrDefault((type, id));

    public IEnumerable<JsonNode> All(string type) =>
        _objects.Where(entry => entry.Key.Type == type).Select(entry => entry.Value);

    public void Apply(JsonNode records)
    {
        foreach (var record in records.AsArray().OfType<JsonObject>())
        {
            // Besides its action a record must have exactly one entry, whose key is the type;
            // otherwise Single throws. Actions other than update and delete are passed over.
            var (type, value) = record.Single(entry => entry.Key != "action");
            if (record.Text("action") == "update")
                Merge(type, value!);
            else if (record.Text("action") == "delete")
                Delete(type, value!);
        }
    }

    /// <summary>A record that names a field deletes the objects in that field, and not their owner.</summary>
    private void Delete(string type, JsonNode record)
    {
        // With nothing but an id, SingleOrDefault gives an empty pair, the pattern fails, and the
        // object itself is removed. More than one further field throws.
        if (record.AsObject().SingleOrDefault(entry => entry.Key != "id") is not ({ } key, { } nested))
        {
            Assert.True(_objects.Remove((type, record.Id)), $"A {type} is deleted that was never sent.");
            return;
        }

        var owner = _objects[(type, record.Id)];
        if (owner[key] is JsonArray list)
            list.RemoveAll(item => record.List(key).Any(deleted => deleted.Id == item!.Id));
        else
            owner.Remove(key);
    }

    private void Merge(string type, JsonNode record)
    {
        if (!_objects.TryGetValue((type, record.Id), out var held))
        {
            // A partial record can only add to an object that is held; alone it would leave one
            // with missing fields.
            if (record["partial"] is not null)
                return;
            _objects[(type, record.Id)] = held = [];
        }

        foreach (var (key, value) in record.AsObject())
        {
            // A JSON node can have only one parent, so it must be cloned before it is put into
            // another object. Fields that the record lacks keep their old values.
            held[key] = value?.DeepClone();
            if (!NestedTypes.TryGetValue(key, out var nestedType))
                continue;

            foreach (var nested in value is JsonArray ? record.List(key) : [value!])
                Merge(nestedType, nested);
        }
    }
}
