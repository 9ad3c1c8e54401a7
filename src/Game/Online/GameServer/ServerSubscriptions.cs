using Game.Online.Platform;

namespace Game.Online.GameServer;

/// <summary>Lets <see cref="Subscriptions"/> follow the <see cref="EventBuffer"/> and platform feeds.</summary>
public static class ServerSubscriptions
{
    /// <summary>Listens to a key of the <see cref="EventBuffer"/>. Does nothing where no game runs.</summary>
    public static void Listen(this Subscriptions subscriptions, object key, Action listener)
    {
        var buffer = ServiceManager.Find<EventBuffer>();
        buffer?.Subscribe(key, listener);
        subscriptions.Add(() => buffer?.Unsubscribe(key, listener));
    }

    public static void Add<T>(this Subscriptions subscriptions, PlatformSubscription<T> feed) =>
        subscriptions.Add(feed.Unsubscribe);
}
