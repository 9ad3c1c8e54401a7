namespace Game.Serialization;

/// <summary>A small dictionary as two parallel lists in insertion order. A missing key reads as the default value.</summary>
public sealed class Map<TKey, TValue>
{
    public List<TKey> keys { get; } = [];
    public List<TValue> values { get; } = [];

    public TValue? this[TKey key]
    {
        get => keys.IndexOf(key) is >= 0 and var index ? values[index] : default;
        set => Add(key, value!);
    }

    /// <summary>Appends the pair, or replaces the value where the key is there already.</summary>
    public void Add(TKey key, TValue value)
    {
        var index = keys.IndexOf(key);
        if (index >= 0)
        {
            values[index] = value;
            return;
        }
        keys.Add(key);
        values.Add(value);
    }

    public void Remove(TKey key)
    {
        var index = keys.IndexOf(key);
        if (index < 0)
            return;
        keys.RemoveAt(index);
        values.RemoveAt(index);
    }

    public void Clear()
    {
        keys.Clear();
        values.Clear();
    }
}
