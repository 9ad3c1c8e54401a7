namespace Game.Analytics;

/// <summary>Items that leave together. It only states its limits: the <see cref="BatchManager{T}"/> enforces them.</summary>
public interface IBatchContainer<T>
{
    event Action<List<T>>? OnExpired;

    bool IsExpired { get; }

    /// <summary>The time at which it expires, in seconds since 1970.</summary>
    long ExpiresTimestamp { get; }

    int Capacity { get; }

    int Count { get; }

    void Add(T item);

    void Expire();
}
