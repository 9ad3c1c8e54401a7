using System.Text.Json.Nodes;

namespace Game.Serialization;

/// <summary>The members of a JSON document that are new or changed. Removals leave no mark.</summary>
public static class JsonDiffUtilities
{
    public static string JsonDiffMinimal(string oldJson, string newJson)
    {
        var (before, after) = (JsonNode.Parse(oldJson), JsonNode.Parse(newJson));
        Log.Info(oldJson);
        Log.Info(newJson);
        return GetNewOrModifiedKeys(before, after).ToJsonString();
    }

    /// <summary>Objects are compared member by member; anything else that differs is taken over whole.</summary>
    public static JsonObject GetNewOrModifiedKeys(JsonNode? oldJson, JsonNode? newJson)
    {
        var before = oldJson as JsonObject ?? [];
        var changes = new JsonObject();
        foreach (var (key, value) in newJson as JsonObject ?? [])
        {
            if (before.TryGetPropertyValue(key, out var old) && old?.ToJsonString() == value?.ToJsonString())
                continue;
            changes[key] = value is JsonObject ? GetNewOrModifiedKeys(old, value) : value?.DeepClone();
        }
        return changes;
    }
}
