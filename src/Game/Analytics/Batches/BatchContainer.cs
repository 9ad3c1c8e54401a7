/*
 * Gathers the items of one batch together with its limits; Expire passes its own list, not a copy,
 * to the subscribers.
 */
namespace Game.Analytics;

/// <inheritdoc/>
public class BatchContainer<T>(int batchMaxSize, double batchTimeoutSeconds) : IBatchContainer<T>
{
    /// <summary>
    /// Fixed at construction. The cast drops fractions, so a timeout of 2.9 counts as 2 seconds.
    /// </summary>
    private protected long _expiresTimestamp = Time.Clock.GetUtcNow().ToUnixTimeSeconds() + (long)batchTimeoutSeconds;
    private protected int _capacity = batchMaxSize;
    private protected List<T> _items = [];

    public event Action<List<T>>? OnExpired;

    public bool IsExpired { get; private set; }

    public long ExpiresTimestamp => _expiresTimestamp;

    public int Capacity => _capacity;

    public int Count => _items.Count;

    public void Add(T item) => _items.Add(item);

    public void Expire()
    {
        IsExpired = true;
        OnExpired?.Invoke(_items);
    }
}
