/*
 * Serves score boards that are kept as rows of one table and ranked anew for each request. View
 * and Ranks both load the whole board, because a rank and the board's size depend on all its rows,
 * and differ only in the rows they have Reply show. SetScore writes a row and leaves the ranking
 * to the next read.
 */
using Backend.Http;

namespace Backend.Platform;

/// <summary>Boards of scores, highest first. A board comes into being with its first score.</summary>
internal static class Leaderboards
{
    private const string Root = "/object/leaderboards/{board}";
    private const int MaxWindow = 1000;

    public static void Map(PlatformRoutes routes)
    {
        routes.Get($"{Root}/view", View);
        routes.Get($"{Root}/ranks", Ranks);
        routes.Put($"{Root}/entry", SetScore);
    }

    /// <summary>A window from a rank on or around a player in focus, and the outlier's row even when it lies outside.</summary>
    private static object View(PlatformCall call)
    {
        var query = call.Request.Query;
        var board = Load(call);
        var size = query.Integer("max", 1, MaxWindow);
        var (focus, outlier) = (query.OptionalId("focus"), query.OptionalId("outlier"));
        // The focus stands in the middle: rank 50 with max 10 shows 45 to 54, and rank 3 starts at
        // 1. Without a focus, or if it has no score here, "from" counts from 0 while ranks count
        // from 1. The 1L makes the sum a long, so the largest "from" does not overflow.
        var first = board.Find(row => row.Account == focus) is { } centre
            ? Math.Max(1, centre.Rank - size / 2)
            : query.Integer("from", 0, int.MaxValue) + 1L;

        return Reply(board, row => (row.Rank >= first && row.Rank < first + size) || row.Account == outlier, outlier);
    }

    private static object Ranks(PlatformCall call)
    {
        var asked = call.Request.Query.Text("ids").Split(',').Select(text => Form.ParseId("ids", text)).ToHashSet();
        // The caller's own row is singled out whether or not it was asked for, and is null without
        // a score.
        return Reply(Load(call), row => asked.Contains(row.Account), call.Account);
    }

    private static void SetScore(PlatformCall call)
    {
        var query = call.Request.Query;
        call.RequireSelf(query.Id("id"));
        // The score is not compared with an earlier one, so a lower score can take the place of a
        // higher.
        call.Db.Execute(
            $"REPLACE INTO scores VALUES ({call.Request.Segment("board")}, {call.Account}, {query.Amount("score")})");
    }

    /// <summary>
    /// Equal scores get different ranks, the lower rowid first: 90, 90 and 70 rank 1, 2 and 3.
    /// </summary>
    private static List<Row> Load(PlatformCall call) => call.Db.Query($"""
        SELECT account, row_number() OVER (ORDER BY score DESC, rowid) AS rank, score
        FROM scores WHERE board = {call.Request.Segment("board")} ORDER BY rank
        """, row => new Row(row.GetInt64(0), row.GetInt64(1), row.GetDouble(2)));

    private static object Reply(List<Row> board, Func<Row, bool> isShown, long? singledOut) => new
    {
        lb = new
        {
            boardsize = board.Count,
            rankgt = board.Find(row => row.Account == singledOut)?.Record(),
            rankings = board.Where(isShown).Select(row => row.Record()),
        },
    };

    private sealed record Row(long Account, long Rank, double Score)
    {
        /// <summary>
        /// The column holds a whole number: 12.7 becomes 12, and a score beyond the range of long
        /// becomes its nearest limit.
        /// </summary>
        public object Record() => new
        {
            gt = Account,
            rank = Rank,
            score = Score,
            stats = Array.Empty<object>(),
            columns = new { score = long.CreateSaturating(Score) },
        };
    }
}
