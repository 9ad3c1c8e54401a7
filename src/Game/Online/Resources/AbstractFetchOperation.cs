/*
 * Gathers keys and their callbacks while Unsent, then posts them in one request at the end of the
 * frame and turns Pending. Success leads to Complete; an error leads through RetryOrGiveUp back to
 * FetchAfter with the same keys, until the retries run out, and then to Complete as well.
 * Subclasses supply the request and the cache lookup. Callbacks are answered from the cache, not
 * from the response, and OnComplete is raised after them.
 */
using System.Collections;
using Game.Online.GameServer;
using Game.Online.Platform;

namespace Game.Online.Resources;

/// <summary>
/// Collects keys until the end of the frame, asks for them, and repeats a failed request after ever longer pauses.
/// </summary>
public abstract class AbstractFetchOperation<T> : IFetchOperation where T : notnull
{
    /// <summary>
    /// Sent for a key that is not cached, or whose cached version is null or empty.
    /// </summary>
    private const string NoVersion = "0";

    private readonly OrderedDictionary<T, List<IResourceCallback>> _callbacksByKey = [];
    private readonly int _maxRetries;
    private int _retries;

    protected AbstractFetchOperation(ResourceCache cache, IEnumerable<T>? keys, int maxRetries)
    {
        resourceCache = cache;
        _maxRetries = maxRetries;
        foreach (var key in keys ?? [])
            Add(key, null);
        // Subscribed first, so the cache has dropped this operation from its pending list before
        // later subscribers run.
        OnComplete += cache.OnFetchComplete;
        FetchAfter(Yielders.EndOfFrame);
    }

    public enum State { Unsent, Pending, Complete }

    public event Action<IFetchOperation>? OnComplete;

    public State CurrentState { get; private set; }

    protected ResourceCache resourceCache { get; }

    public abstract bool AddId(long id, IResourceCallback? callback);

    public abstract bool AddSymbol(string symbol, IResourceCallback? callback);

    /// <summary>Takes any key until the request has left, and after that only those that it asks for.</summary>
    public bool Add(T key, IResourceCallback? callback)
    {
        // A key added twice keeps its first list, so both callbacks share one entry in the
        // request.
        if (CurrentState == State.Unsent)
            _callbacksByKey.TryAdd(key, []);
        if (CurrentState == State.Complete || !_callbacksByKey.TryGetValue(key, out var callbacks))
            return false;

        if (callback is not null)
            callbacks.Add(callback);
        return true;
    }

    protected abstract Resource? GetCached(T key);

    /// <summary>The request with its path and its keys.</summary>
    protected abstract NetMsg.Builder Ask(IEnumerable<T> keys);

    private void FetchAfter(Wait pause)
    {
        ServiceManager.Resolve<CoroutineService>().StartNew("resourcecache", Steps());

        IEnumerator Steps()
        {
            yield return pause;
            FetchQueued();
        }
    }

    private void FetchQueued()
    {
        CurrentState = State.Pending;
        // Keys and versions come from the same ordered dictionary, so the nth version belongs to
        // the nth key.
        Ask(_callbacksByKey.Keys)
            .ArrayParam("versions", _callbacksByKey.Keys.Select(VersionOf))
            .Param("qzid", ServiceManager.Resolve<PlatformService>().User.id)
            .Param("lang", LanguageManager.CurrentLanguage.ToIsoString())
            .OnSuccess(_ => Complete())
            .OnError(RetryOrGiveUp)
            .Send();
    }

    private string VersionOf(T key) => GetCached(key)?.version is { Length: > 0 } version ? version : NoVersion;

    private void RetryOrGiveUp(Response response)
    {
        if (_retries < _maxRetries)
        {
            // With 10 retries, made runs from 0 to 9 and the pauses are 0, 0.1, 0.4, 0.9 and so on
            // up to 8.1 seconds.
            var made = _retries++;
            FetchAfter(Wait.Seconds(0.1f * made * made));
            return;
        }

        var error = response.rawRequest.Error ?? response.Failure?.Message;
        Log.Error($"Abandoning resource fetch after {_retries} attempts, error: {error}");
        Complete();
    }

    private void Complete()
    {
        // Set before the callbacks run: Add now refuses, so a callback that asks for a key again
        // cannot grow a list that is being enumerated.
        CurrentState = State.Complete;
        Guard.Raise(AnswerCallbacks);
        Guard.Raise<IFetchOperation>(OnComplete, this);
    }

    private void AnswerCallbacks()
    {
        foreach (var (key, callbacks) in _callbacksByKey)
        {
            foreach (var callback in callbacks)
                callback.OnResourceFetched(GetCached(key));
        }
    }
}
