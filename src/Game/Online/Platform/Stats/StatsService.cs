using PlayerStats = System.Collections.Generic.Dictionary<string, string>;

namespace Game.Online.Platform.Stats;

/// <summary>Texts that the platform keeps for each player under keys, by domain ("client", "game") and access.</summary>
public sealed class StatsService(PlatformService platform, PlatformRequester requester)
{
    private const long TTL_MS = 15 * 60_000;

    // Shared by all instances, so that what is known outlasts a restart of the game.
    private static readonly Dictionary<string, UserDataCache<PlayerStats>> _caches = [];

    private static StatsService Current => ServiceManager.Resolve<PlatformService>().Stats;

    /// <param name="prefix">Such as "game.public.player.".</param>
    public UserDataCache<PlayerStats> GetCache(string prefix)
    {
        if (!_caches.TryGetValue(prefix, out var cache))
            _caches[prefix] = cache = new("Stats." + prefix, TTL_MS, gamerTags => Current.Resolve(prefix, gamerTags));
        return cache;
    }

    /// <summary>Empty for a player who has none.</summary>
    public Promise<PlayerStats> GetStats(string domain, string access, string type, long id) =>
        GetCache($"{domain}.{access}.{type}.").Get(id);

    /// <summary>Writes some of the player's own stats.</summary>
    /// <param name="access">"public" or "private".</param>
    public Promise<EmptyResponse> SetStats(string access, IReadOnlyDictionary<string, string> stats)
    {
        var (prefix, player) = ($"client.{access}.player.", platform.User.id);
        var updates = new StatUpdates([.. stats.Select(stat => new StatEntry(stat.Key, stat.Value))]);
        return requester
            .Request<EmptyResponse>(Method.POST, Wire.Url($"/object/stats/{prefix}{player}/client/stringlist"), updates)
            .Then(_ => GetCache(prefix).Remove(player));
    }

    /// <summary>Gives up the requests that are under way, which a teardown leaves without an answer.</summary>
    internal static void AbandonRequests()
    {
        foreach (var cache in _caches.Values)
            cache.AbandonRequests();
    }

    internal static void ForgetCaches() => _caches.Clear();

    private Promise<Dictionary<long, PlayerStats>> Resolve(string prefix, List<long> gamerTags)
    {
        var objects = gamerTags.Select(gamerTag => prefix + gamerTag);
        return requester
            .Request<BatchReadStatsResponse>(
                Method.GET, Wire.Url($"/basic/stats/client/batch?format=stringlist&objectIds={objects}"))
            .Map(reply => reply.ToDictionary())
            .Map(found => gamerTags.ToDictionary(tag => tag, tag => found.GetValueOrDefault(tag) ?? []));
    }
}
