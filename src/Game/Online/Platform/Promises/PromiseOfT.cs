using System.Runtime.CompilerServices;

namespace Game.Online.Platform;

/// <summary>
/// A result that arrives once, as a value or an <see cref="ErrorCode"/>. There is no scheduler: callbacks run inside the call
/// that completes the promise, or at once if it is complete. One that throws is logged, and those after it are skipped.
/// </summary>
public sealed class Promise<T> : PromiseBase, ICriticalNotifyCompletion
{
    private Action<T>? _callbacks;
    private Action<ErrorCode>? _errbacks;
    private T _value = default!;

    public static Promise<T> Successful(T value) => new() { IsCompleted = true, _value = value };

    public static Promise<T> Failed(ErrorCode err) => new() { IsCompleted = true, Failure = err };

    public void CompleteSuccess(T val) => Complete(val, null);

    public void CompleteError(ErrorCode err) => Complete(default!, err);

    public Promise<T> Then(Action<T> callback)
    {
        _callbacks += callback;
        return Deliver();
    }

    public Promise<T> Error(Action<ErrorCode> errback)
    {
        _errbacks += errback;
        return Deliver();
    }

    /// <summary>If <paramref name="convert"/> throws, the result fails.</summary>
    public Promise<TResult> Map<TResult>(Func<T, TResult> convert) =>
        FlatMap(value => Promise<TResult>.Successful(convert(value)));

    /// <summary>If <paramref name="next"/> throws, the result fails.</summary>
    public Promise<TResult> FlatMap<TResult>(Func<T, Promise<TResult>> next) => Continue(next, Promise<TResult>.Failed);

    public Promise<T> GetAwaiter() => this;

    public void OnCompleted(Action continuation) => Then(_ => continuation()).Error(_ => continuation());

    public void UnsafeOnCompleted(Action continuation) => OnCompleted(continuation);

    /// <exception cref="ErrorCode">The promise has failed.</exception>
    public T GetResult() => Failure is null ? _value : throw Failure;

    /// <summary>Gives <paramref name="other"/> the outcome of this promise.</summary>
    internal void Forward(Promise<T> other) => Then(other.CompleteSuccess).Error(other.CompleteError);

    internal Promise<TResult> Continue<TResult>(Func<T, Promise<TResult>> succeeded, Func<ErrorCode, Promise<TResult>> failed)
    {
        var result = new Promise<TResult>();
        OnCompleted(() => Promise.Attempt(() => Failure is null ? succeeded(_value) : failed(Failure)).Forward(result));
        return result;
    }

    private void Complete(T value, ErrorCode? failure)
    {
        if (IsCompleted)
            return;

        (_value, Failure, IsCompleted) = (value, failure, true);
        Deliver();
    }

    private Promise<T> Deliver()
    {
        if (!IsCompleted)
            return this;

        var (callbacks, errbacks) = (_callbacks, _errbacks);
        (_callbacks, _errbacks) = (null, null);
        try
        {
            if (Failure is null)
                callbacks?.Invoke(_value);
            else
                errbacks?.Invoke(Failure);
        }
        catch (Exception problem)
        {
            Log.Exception(problem);
        }
        return this;
    }
}
