namespace Backend.Platform;

/// <summary>
/// Keeps slow work of one request, such as hashing a password, out of the database's lock. The handler's transaction is
/// rolled back, the work is done, and the handler runs again and finds the result.
/// </summary>
internal sealed class SlowWork
{
    private readonly Dictionary<object, object> _results = [];

    /// <param name="key">All that the result depends on.</param>
    /// <param name="work">Must not touch the database.</param>
    public T Result<T>(object key, Func<T> work) where T : notnull =>
        _results.TryGetValue(key, out var result) ? (T)result : throw new NeededException(key, () => work());

    /// <summary>Runs <paramref name="transaction"/> until it has all the results that it asks for.</summary>
    public T Around<T>(Func<T> transaction)
    {
        while (true)
        {
            try
            {
                return transaction();
            }
            catch (NeededException needed)
            {
                _results[needed.Key] = needed.Work();
            }
        }
    }

    private sealed class NeededException(object key, Func<object> work) : Exception
    {
        public object Key => key;

        public Func<object> Work => work;
    }
}
