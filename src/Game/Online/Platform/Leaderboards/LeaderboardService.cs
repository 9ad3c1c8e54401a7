namespace Game.Online.Platform.Leaderboards;

/// <summary>Boards of scores: a window of one, single players' rows, and the player's own score.</summary>
public sealed class LeaderboardService(PlatformService platform, PlatformRequester requester)
{
    private const long TTL_MS = 60_000;

    private readonly Dictionary<string, UserDataCache<RankEntry>> _caches = [];

    /// <param name="focus">A player to centre the window on.</param>
    /// <param name="outlier">A player whose row comes along even if it lies outside.</param>
    public Promise<LeaderBoardView> GetBoard(string boardId, int from, int max, long? focus = null, long? outlier = null)
    {
        var query = Wire.Url($"view?from={from}&max={max}");
        if (focus is not null)
            query += Wire.Url($"&focus={focus}");
        if (outlier is not null)
            query += Wire.Url($"&outlier={outlier}");
        return Read(boardId, query);
    }

    /// <summary>Gets a player's row, up to a minute old. One who is not on the board gets an empty row, with rank 0.</summary>
    public Promise<RankEntry> GetUser(string boardId, long gamerTag)
    {
        if (!_caches.TryGetValue(boardId, out var cache))
            _caches[boardId] = cache = new("Leaderboard." + boardId, TTL_MS, gamerTags => Resolve(boardId, gamerTags));
        return cache.Get(gamerTag);
    }

    public Promise<EmptyResponse> SetScore(string boardId, double score) => requester.Request<EmptyResponse>(
        Method.PUT, BoardUrl(boardId) + Wire.Url($"entry?id={platform.User.id}&score={Wire.Number(score)}"));

    private Promise<Dictionary<long, RankEntry>> Resolve(string boardId, List<long> gamerTags) =>
        Read(boardId, Wire.Url($"ranks?ids={gamerTags}"))
            .Map(board => board.ToDictionary())
            .Map(rows => gamerTags.ToDictionary(tag => tag, tag => rows.GetValueOrDefault(tag) ?? new RankEntry { gt = tag }));

    private Promise<LeaderBoardView> Read(string boardId, string query) =>
        requester.Request<LeaderBoardV2ViewResponse>(Method.GET, BoardUrl(boardId) + query).Map(reply => reply.lb);

    private static string BoardUrl(string boardId) => Wire.Url($"/object/leaderboards/{boardId}/");
}
