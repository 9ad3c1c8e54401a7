using Game.Serialization;

namespace Game.Analytics;

/// <summary>A batch that can be stored and read back.</summary>
public sealed class SerializableBatch<T>(int batchMaxSize, double batchTimeoutSeconds)
    : BatchContainer<T>(batchMaxSize, batchTimeoutSeconds), ISerializable
{
    /// <summary>The items, without the gaps that a damaged record leaves.</summary>
    public IEnumerable<T> Items => _items?.Where(item => item is not null) ?? [];

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("expires", ref _expiresTimestamp);
        s.Serialize("capacity", ref _capacity);
        s.SerializeList("items", ref _items);
    }
}
