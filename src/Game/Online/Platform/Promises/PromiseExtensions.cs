namespace Game.Online.Platform;

/// <summary>Ways to go on after a failure, and to drop a value.</summary>
public static class PromiseExtensions
{
    public static Promise<T> Recover<T>(this Promise<T> promise, Func<ErrorCode, T> substitute) =>
        promise.RecoverWith(error => Promise<T>.Successful(substitute(error)));

    public static Promise<T> RecoverWith<T>(this Promise<T> promise, Func<ErrorCode, Promise<T>> replace) =>
        promise.Continue(Promise<T>.Successful, replace);

    public static Promise<Unit> ToUnit<T>(this Promise<T> promise) => promise.FlatMap(_ => Promise.Done);
}
