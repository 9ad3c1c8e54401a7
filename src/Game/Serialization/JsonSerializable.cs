namespace Game.Serialization;

/// <summary>
/// Runs an object's <see cref="ISerializable.Serialize"/> in one direction, and is the home of the four streams that do it.
/// Streams are pooled and belong to the main thread.
/// </summary>
public static partial class JsonSerializable
{
    public static void Deserialize(ISerializable obj, IDictionary<string, object?> data, ListMode mode = ListMode.kReplace)
    {
        using var stream = LoadStream.Spawn();
        stream.Init(data, mode);
        obj.Serialize(stream);
    }

    /// <summary>The object as a tree, which shares its lists of plain values with the object.</summary>
    public static Dictionary<string, object?> Serialize(ISerializable obj)
    {
        var data = new Dictionary<string, object?>();
        using var stream = SaveStream.Spawn();
        stream.Init(data);
        obj.Serialize(stream);
        return data;
    }

    /// <summary>Removes the children that <paramref name="data"/> marks; never the object itself.</summary>
    public static void Delete(ISerializable obj, IDictionary<string, object?> data)
    {
        using var stream = DeleteStream.Spawn();
        stream.Init(data);
        obj.Serialize(stream);
    }

    /// <summary>Whether the record only updates an object that exists, and must not create one.</summary>
    public static bool IsPartial(IDictionary<string, object?> data) => data.TryGetValue("partial", out var node) && node switch
    {
        string text => bool.TryParse(text, out var flag) && flag,
        _ => Node.IsScalar(node) && Node.ToBool(node),
    };
}
