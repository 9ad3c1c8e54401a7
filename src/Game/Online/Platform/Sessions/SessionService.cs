/*
 * Opens the player's session, keeps it alive with heartbeats, and tells when other players were
 * last seen. Lookups go through a cache, which is given Resolve to turn a list of gamer tags into
 * sessions with one bulk request.
 */
namespace Game.Online.Platform.Sessions;

/// <summary>Tells the platform that the player is here, and asks when others last were.</summary>
public sealed class SessionService
{
    private const long TTL_MS = 60_000;

    private readonly PlatformRequester _requester;
    private readonly UserDataCache<Session> _cache;

    public SessionService(PlatformRequester requester)
    {
        _requester = requester;
        _cache = new UserDataCache<Session>("Session", TTL_MS, Resolve);
    }

    public Promise<EmptyResponse> StartSession(string advertisingId, string? locale) =>
        _requester.Request<EmptyResponse>(Method.POST, "/basic/session", new SessionStartRequest(advertisingId, locale));

    public Promise<EmptyResponse> SendHeartbeat() => _requester.Request<EmptyResponse>(Method.POST, "/basic/session/heartbeat");

    public Promise<Session> GetHeartbeat(long gamerTag) => _cache.Get(gamerTag);

    private Promise<Dictionary<long, Session>> Resolve(List<long> gamerTags)
    {
        // Each tag is its own parameter, so 5 and 7 give "gts=5&gts=7". Escaping the joined text
        // instead would turn "&" into "%26".
        var query = string.Join('&', gamerTags.Select(gamerTag => Wire.Url($"gts={gamerTag}")));
        // A tag that the reply omits gets heartbeat 0.
        return _requester.Request<MultiOnlineStatusesResponse>(Method.GET, "/presence/bulk?" + query)
            .Map(reply => reply.ToDictionary())
            .Map(beats => gamerTags.ToDictionary(tag => tag, tag => new Session(beats.GetValueOrDefault(tag))));
    }
}
