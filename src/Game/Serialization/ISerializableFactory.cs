namespace Game.Serialization;

/// <summary>Supplies a load stream with objects that it cannot simply construct: of a subclass, or shared by id.</summary>
public interface ISerializableFactory
{
    bool CanCreate(Type type);

    /// <summary>The object that <paramref name="dict"/> is then loaded into, new or existing; null skips the entry.</summary>
    ISerializable? TryCreate(Type type, IDictionary<string, object?> dict);
}
