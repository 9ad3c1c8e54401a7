/*
 * Supplies the serializable types and helpers that the serialization tests share. Load wraps a
 * callback in Bound and runs it over the Tree of a JSON text, so a test can bind local variables
 * as if they were fields. Items and Describe convert between ids, lists and the short text used in
 * expectations.
 */
using Game.Framework;
using Game.Serialization;

namespace Game.Tests.Serialization;

/// <summary>A data class whose fields are the variables that its binding captures.</summary>
internal sealed class Bound(Action<IStreamSerializer> bind) : ISerializable
{
    public void Serialize(IStreamSerializer s) => bind(s);
}

internal class Item : ISerializeIdentifiable, IDeletable
{
    public long Id;
    public int Value;
    public List<Item>? Parts;

    /// <summary>
    /// Counts AfterDelete calls, so a test can tell one deletion from none or from two.
    /// </summary>
    public int Deletions { get; private set; }
    public long SerializationID => Id;

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("id", ref Id);
        s.Serialize("v", ref Value);
        s.SerializeList("parts", ref Parts);
    }

    public void AfterDelete() => Deletions++;

    /// <summary>
    /// A zero Value is left out: item 1 prints as 1, and as 1=5 once its Value is 5.
    /// </summary>
    public override string ToString() => Value == 0 ? $"{Id}" : $"{Id}={Value}";
}

internal sealed class PooledItem : ClassPool<PooledItem>, ISerializeIdentifiable
{
    public long Id;

    public long SerializationID => Id;

    public void Serialize(IStreamSerializer s) => s.Serialize("id", ref Id);
}

/// <summary>
/// Tree needs an object at the root, since its cast fails on an array; malformed text comes through
/// as null. Its JSON cannot contain a literal apostrophe.
/// </summary>
internal static class Samples
{
    /// <summary>JSON in which single quotes stand for double ones.</summary>
    public static ArrayDict Tree(string json) => (ArrayDict)Json.Deserialize(json.Replace('\'', '"'))!;

    public static void Load(string json, Action<IStreamSerializer> bind, ListMode mode = ListMode.kReplace) =>
        JsonSerializable.Deserialize(new Bound(bind), Tree(json), mode);

    public static List<Item> Items(params long[] ids) => [.. ids.Select(id => new Item { Id = id })];

    public static string Describe<T>(IEnumerable<T>? elements) => elements is null ? "null" : string.Join(' ', elements);
}
