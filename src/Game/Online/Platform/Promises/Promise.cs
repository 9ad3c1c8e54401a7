namespace Game.Online.Platform;

/// <summary>Ways to make a promise that belong to no single one.</summary>
public static class Promise
{
    /// <summary>Work that is already done.</summary>
    public static Promise<Unit> Done { get; } = Promise<Unit>.Successful(PromiseBase.Unit);

    /// <summary>All the values, in the order in which they arrived; or the first failure.</summary>
    public static Promise<List<T>> Sequence<T>(IReadOnlyList<Promise<T>>? promises)
    {
        if (promises is not { Count: > 0 and var count })
            return Promise<List<T>>.Successful([]);

        var all = new Promise<List<T>>();
        var values = new List<T>(count);
        foreach (var promise in promises)
            promise.Then(Collect).Error(all.CompleteError);
        return all;

        void Collect(T value)
        {
            values.Add(value);
            if (values.Count == count)
                all.CompleteSuccess(values);
        }
    }

    /// <summary>Turns an exception of <paramref name="start"/> into a failure, so that nobody waits for ever.</summary>
    internal static Promise<T> Attempt<T>(Func<Promise<T>> start)
    {
        try
        {
            return start();
        }
        catch (Exception problem)
        {
            Log.Exception(problem);
            return Promise<T>.Failed(
                problem as ErrorCode ?? new ErrorCode(0, error: problem.GetType().Name, message: problem.Message));
        }
    }
}
