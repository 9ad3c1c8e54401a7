using System.Collections;
using System.Globalization;

namespace Game.Online.Platform;

/// <summary>
/// Base of the services whose data is one document per player that changes behind the client's back. A scope names a part of
/// it, and the empty scope the whole. Data is fetched for a scope's first subscriber and forgotten after its last; all that is
/// refreshed in one frame shares one request.
/// </summary>
/// <typeparam name="ScopedRsp">The reply to a refresh.</typeparam>
/// <typeparam name="Data">What the subscribers of one scope get.</typeparam>
public abstract class PlatformSubscribable<ScopedRsp, Data> where Data : class
{
    private readonly string _service;
    private readonly OrderedDictionary<string, Audience> _audiences = [];
    private readonly List<string> _nextRefreshScopes = [];
    private Promise<Unit>? _nextRefreshPromise;
    private int _retry;

    /// <param name="service">Its name in paths and in realtime topics.</param>
    protected PlatformSubscribable(PlatformService platform, PlatformRequester requester, string service)
    {
        (Platform, Requester, _service) = (platform, requester, service);
        platform.Notification.SubscribeToHints($"{service}.refresh", OnRefreshNtf);
        platform.OnReady.Then(_ => platform.TimeOverrideChanged += OnTimeOverride);
        platform.OnShutdown += () => platform.TimeOverrideChanged -= OnTimeOverride;
    }

    protected PlatformService Platform { get; }

    protected PlatformRequester Requester { get; }

    /// <summary>The path of the player's document.</summary>
    protected string DocumentUrl => Wire.Url($"/object/{_service}/{Platform.User.id}");

    private static CoroutineService Routines => ServiceManager.Resolve<CoroutineService>();

    public PlatformSubscription<Data> Subscribe(Action<Data> callback) => Subscribe("", callback);

    /// <summary>Subscribes to a scope. If its data is already here, the callback gets it before this returns.</summary>
    public PlatformSubscription<Data> Subscribe(string scope, Action<Data> callback)
    {
        if (!_audiences.TryGetValue(scope, out var audience))
            _audiences[scope] = audience = new Audience();

        var subscription = new PlatformSubscription<Data>(scope, callback, Unsubscribe);
        audience.Subscriptions.Add(subscription);
        if (audience.Data is { } data)
            subscription.Invoke(data);
        else if (audience.Subscriptions.Count == 1)
            Refresh(scope);
        return subscription;
    }

    /// <summary>The last data delivered; null if there is none yet, or nobody subscribes.</summary>
    public Data? GetData(string scope = "") => _audiences.GetValueOrDefault(scope)?.Data;

    /// <summary>Fetches a scope, or with the empty one all that have subscribers. It succeeds when they have the data.</summary>
    public Promise<Unit> Refresh(string scope = "")
    {
        if (scope is "")
        {
            _nextRefreshScopes.Clear();
            _nextRefreshScopes.AddRange(_audiences.Keys);
        }
        else if (!TryEnlist(scope))
        {
            return Promise.Done;
        }

        if (_nextRefreshPromise is null)
        {
            _nextRefreshPromise = new Promise<Unit>();
            Routines.StartRoutine(ExecuteRefresh(_nextRefreshPromise));
        }
        return _nextRefreshPromise;
    }

    /// <summary>
    /// Refreshes a scope after that much time, awake or asleep. A scope has one such appointment, and the earliest wins.
    /// </summary>
    public void ScheduleRefresh(long seconds, string scope)
    {
        var due = PlatformTime.After(seconds);
        if (!_audiences.TryGetValue(scope, out var audience) || audience.Appointment?.Due <= due)
            return;

        KillScheduledRefresh(scope);
        audience.Appointment = new ScheduledRefresh(Routines.StartRoutine(RefreshAt(due, scope, audience)), due);
    }

    public void KillScheduledRefresh(string scope)
    {
        if (!_audiences.TryGetValue(scope, out var audience))
            return;

        audience.Appointment?.Routine.Stop();
        audience.Appointment = null;
    }

    protected virtual Promise<ScopedRsp> ExecuteRequest(PlatformRequester requester, string url) =>
        requester.Request<ScopedRsp>(Method.GET, url);

    /// <param name="scope">One or several, joined by commas.</param>
    protected virtual string CreateRefreshUrl(string scope) => DocumentUrl + Wire.Url($"?scope={scope.Split(',')}");

    /// <summary>Hands out a reply by calling <see cref="Notify(string, Data)"/>. If it throws, the refresh has failed.</summary>
    protected abstract void OnRefresh(ScopedRsp data);

    protected void Notify(Data data) => Notify("", data);

    protected void Notify(string scope, Data data)
    {
        if (!_audiences.TryGetValue(scope, out var audience))
            return;

        // A callback may end any subscription, its own included.
        audience.Data = data;
        foreach (var subscription in audience.Subscriptions.ToArray().Where(audience.Subscriptions.Contains))
            Guard.Raise(subscription.Invoke, data);
    }

    private void Unsubscribe(string scope, PlatformSubscription<Data> subscription)
    {
        if (!_audiences.TryGetValue(scope, out var audience))
            return;

        audience.Subscriptions.Remove(subscription);
        if (audience.Subscriptions.Count > 0)
            return;

        KillScheduledRefresh(scope);
        _audiences.Remove(scope);
    }

    private bool TryEnlist(string scope)
    {
        if (!_audiences.ContainsKey(scope))
            return false;

        if (!_nextRefreshScopes.Contains(scope))
            _nextRefreshScopes.Add(scope);
        return true;
    }

    private IEnumerator ExecuteRefresh(Promise<Unit> batch)
    {
        yield return Yielders.EndOfFrame;

        string[] scopes = [.. _nextRefreshScopes];
        _nextRefreshScopes.Clear();
        _nextRefreshPromise = null;
        ExecuteRequest(Requester, CreateRefreshUrl(string.Join(',', scopes)))
            .Map(reply =>
            {
                OnRefresh(reply);
                _retry = 0;
                return PromiseBase.Unit;
            })
            .Error(_ => RetryLater(scopes))
            .Forward(batch);
    }

    // Every scope gets the appointment, so that it is kept even if some of them lose their subscribers meanwhile.
    private void RetryLater(string[] scopes)
    {
        var delay = SubscribableConsts.DelayAfter(_retry++);
        foreach (var scope in scopes)
        {
            if (TryEnlist(scope))
                ScheduleRefresh(delay, scope);
        }
    }

    private IEnumerator RefreshAt(DateTime due, string scope, Audience audience)
    {
        yield return Wait.UntilDate(due);
        audience.Appointment = null;
        Refresh(scope);
    }

    private void OnTimeOverride() => Refresh();

    /// <summary>A hint that goes to many players has a delay, over which each picks a moment of their own.</summary>
    private void OnRefreshNtf(object? payload)
    {
        string[] scopes = payload.Member("scopes") is List<object?> { Count: > 0 } named
            ? [.. named.Select(TextOf)]
            : [.. _audiences.Keys];
        var delay = int.TryParse(TextOf(payload.Member("delay")), CultureInfo.InvariantCulture, out var seconds) ? seconds : 0;
        foreach (var scope in scopes)
        {
            if (delay > 0)
                ScheduleRefresh(Dice.Range(0, delay), scope);
            else
                Refresh(scope);
        }

        static string TextOf(object? node) => Convert.ToString(node, CultureInfo.InvariantCulture) ?? "";
    }

    /// <summary>What is kept for a scope while it has subscribers.</summary>
    private sealed class Audience
    {
        public List<PlatformSubscription<Data>> Subscriptions { get; } = [];

        public Data? Data { get; set; }

        public ScheduledRefresh? Appointment { get; set; }
    }

    private sealed record ScheduledRefresh(Routine Routine, DateTime Due);
}
