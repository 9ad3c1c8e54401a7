namespace Game.Online.Platform;

/// <summary>One subscriber's hold on a scope of the platform's data. Keep it, to end the subscription.</summary>
public sealed class PlatformSubscription<T>(
    string scope, Action<T> callback, Action<string, PlatformSubscription<T>> onUnsubscribe)
{
    public string Scope => scope;

    public void Invoke(T data) => callback(data);

    public void Unsubscribe() => onUnsubscribe(scope, this);
}
