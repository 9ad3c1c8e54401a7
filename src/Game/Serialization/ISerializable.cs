namespace Game.Serialization;

/// <summary>
/// A data class that names its persistent fields once. The stream it is handed decides whether they are loaded, saved or
/// deleted.
/// </summary>
public interface ISerializable
{
    void Serialize(IStreamSerializer s);
}

/// <summary>A list element that merges and deletions can find by the "id" of an entry.</summary>
public interface ISerializeIdentifiable : ISerializable
{
    long SerializationID { get; }
}
