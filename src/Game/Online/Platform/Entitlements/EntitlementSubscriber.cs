namespace Game.Online.Platform.Entitlements;

/// <summary>
/// Keeps a list of entitlements for each symbol and state that somebody has subscribed to. A list is fetched for its first
/// subscriber, and after that changes only through a refresh.
/// </summary>
public sealed class EntitlementSubscriber(PlatformService platform)
{
    private readonly OrderedDictionary<(string Symbol, string State), Subscription> _subscriptions = [];

    public void SubscribeClaimed(string symbol, Action<List<Entitlement>> callback) => Subscribe(symbol, "claimed", callback);

    public void SubscribeGranted(string symbol, Action<List<Entitlement>> callback) => Subscribe(symbol, "granted", callback);

    /// <summary>The callback gets the last list at once, which is empty until the platform has answered.</summary>
    public void Subscribe(string symbol, string state, Action<List<Entitlement>> callback)
    {
        var isNew = _subscriptions.TryAdd((symbol, state), new Subscription());
        _subscriptions[(symbol, state)].Callbacks += callback;
        Callback(symbol, state, callback);
        if (isNew)
            Refresh(symbol, state);
    }

    /// <summary>Fetches every list that has subscribers.</summary>
    public void Refresh()
    {
        foreach (var (symbol, state) in _subscriptions.Keys.ToArray())
            Refresh(symbol, state);
    }

    /// <summary>Fetches one list and tells its subscribers. A failure is only logged.</summary>
    public void Refresh(string symbol, string state) => platform.Entitlements.Get(symbol, state)
        .Then(reply =>
        {
            _subscriptions.GetValueOrDefault((symbol, state))?.Entitlements = reply.entitlements;
            Callback(symbol, state);
        })
        .Error(error => Log.Error(error.ToString()));

    /// <summary>Gives the stored list to one callback.</summary>
    public void Callback(string symbol, string state, Action<List<Entitlement>>? callback) =>
        Guard.Raise(callback, _subscriptions.GetValueOrDefault((symbol, state))?.Entitlements ?? []);

    /// <summary>Gives the stored list to all its subscribers.</summary>
    public void Callback(string symbol, string state) =>
        Callback(symbol, state, _subscriptions.GetValueOrDefault((symbol, state))?.Callbacks);

    private sealed class Subscription
    {
        public Action<List<Entitlement>>? Callbacks { get; set; }

        public List<Entitlement> Entitlements { get; set; } = [];
    }
}
