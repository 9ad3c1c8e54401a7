namespace Game.Online.Platform;

/// <summary>The value of a promise that only tells of its completion.</summary>
public readonly struct Unit;

/// <summary>Stand-in: a result that arrives once, with continuations but no means to compose them.</summary>
public sealed class Promise<T>
{
    private Action<T>? _callbacks;
    private Action<ErrorCode>? _errbacks;
    private Action? _deliver;

    public void CompleteSuccess(T val) => Settle(() => Interlocked.Exchange(ref _callbacks, null)?.Invoke(val));

    public void CompleteError(ErrorCode err) => Settle(() => Interlocked.Exchange(ref _errbacks, null)?.Invoke(err));

    public Promise<T> Then(Action<T> callback)
    {
        _callbacks += callback;
        _deliver?.Invoke();
        return this;
    }

    public Promise<T> Error(Action<ErrorCode> errback)
    {
        _errbacks += errback;
        _deliver?.Invoke();
        return this;
    }

    private void Settle(Action deliver) => (_deliver ??= deliver)();
}
