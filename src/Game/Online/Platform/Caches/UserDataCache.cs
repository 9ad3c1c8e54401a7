using System.Collections;

namespace Game.Online.Platform;

/// <summary>Asks the platform about several players at once.</summary>
public delegate Promise<Dictionary<long, T>> CacheResolver<T>(List<long> gamerTags);

/// <summary>
/// One kind of data about players, by gamer tag. All that is asked in one frame and is not known goes to the resolver as one
/// batch, and one batch is under way at a time.
/// </summary>
/// <param name="ttlMs">How long an answer holds; 0 for ever.</param>
public sealed class UserDataCache<T>(string name, long ttlMs, CacheResolver<T> resolver)
{
    private readonly Dictionary<long, UserDataCacheEntry<T>> _cache = [];
    private readonly List<long> _gamerTagsPending = [];

    /// <summary>Players whose data has changed since the batch under way was asked for: its answer may be outdated.</summary>
    private readonly HashSet<long> _outdated = [];

    private Promise<Dictionary<long, T>>? _gathering;
    private PromiseBase? _inFlight;

    /// <summary>Fails if the resolver leaves the player out.</summary>
    public Promise<T> Get(long gamerTag) => GetBatch([gamerTag]).FlatMap(answers => answers.TryGetValue(gamerTag, out var data)
        ? Promise<T>.Successful(data)
        : Promise<T>.Failed(new ErrorCode(404, error: "UnknownPlayerError", message: $"{name} has no player {gamerTag}.")));

    /// <summary>The answers of the whole batch, also to what others have asked.</summary>
    public Promise<Dictionary<long, T>> GetBatch(IEnumerable<long> gamerTags)
    {
        _gamerTagsPending.AddRange(gamerTags);
        if (_gathering is null)
        {
            _gathering = new();
            ServiceManager.Resolve<CoroutineService>().StartNew("userdatacache_" + name, ScheduleResolve(_gathering));
        }
        return _gathering;
    }

    public void Set(long gamerTag, T data)
    {
        _cache[gamerTag] = new UserDataCacheEntry<T>(data);
        _outdated.Add(gamerTag);
    }

    /// <summary>Drops a player's data, so that the next read asks the platform, also if one is under way.</summary>
    public void Remove(long gamerTag)
    {
        _cache.Remove(gamerTag);
        _outdated.Add(gamerTag);
    }

    /// <summary>Drops what has been asked and is not answered yet. The promises stay pending.</summary>
    internal void AbandonRequests()
    {
        _gamerTagsPending.Clear();
        (_gathering, _inFlight) = (null, null);
    }

    private IEnumerator ScheduleResolve(Promise<Dictionary<long, T>> batch)
    {
        do
            yield return Yielders.EndOfFrame;
        while (_inFlight is { IsCompleted: false });

        long[] asked = [.. _gamerTagsPending.Distinct()];
        _gamerTagsPending.Clear();
        (_gathering, _inFlight) = (null, batch);
        Promise.Attempt(() => Resolve(asked)).Forward(batch);
    }

    private Promise<Dictionary<long, T>> Resolve(long[] asked)
    {
        var answers = new Dictionary<long, T>();
        var unknown = new List<long>();
        foreach (var gamerTag in asked)
        {
            if (_cache.TryGetValue(gamerTag, out var entry) && !entry.IsExpired(ttlMs))
                answers[gamerTag] = entry.data;
            else
                unknown.Add(gamerTag);
        }

        _outdated.Clear();
        return unknown is [] ? Promise<Dictionary<long, T>>.Successful(answers) : resolver(unknown).Map(fetched =>
        {
            foreach (var (gamerTag, data) in fetched)
            {
                answers[gamerTag] = data;
                if (!_outdated.Contains(gamerTag))
                    _cache[gamerTag] = new UserDataCacheEntry<T>(data);
            }
            return answers;
        });
    }
}

internal sealed record UserDataCacheEntry<T>(T data)
{
    private readonly long _cacheTime = Time.Clock.GetTimestamp();

    public bool IsExpired(long ttlMs) => ttlMs != 0 && Time.Clock.GetElapsedTime(_cacheTime).TotalMilliseconds > ttlMs;
}
