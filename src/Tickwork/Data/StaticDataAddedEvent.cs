namespace Tickwork;

/// <summary>Records have entered the store.</summary>
public class StaticDataAddedEvent : IEvent
{
    public virtual Type[] dispatchAs { get; } = [typeof(StaticDataAddedEvent)];

    /// <summary>The kind they were added as, followed by its interfaces.</summary>
    public Type[] dataTypes { get; set; } = null!;

    public string[] ids { get; set; } = null!;

    /// <summary>The added records if they are of kind <typeparamref name="T"/>, else none.</summary>
    public T[] RecordsOf<T>(IStaticDataManager store) where T : class =>
        dataTypes.Any(typeof(T).IsAssignableFrom) ? store.GetDataForIds<T>(ids) ?? [] : [];

    public virtual void OnReturnToPool() => (dataTypes, ids) = (null!, null!);
}
