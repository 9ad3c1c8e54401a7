/*
 * Reads ranked rows from a board and shapes them into one reply format, and takes scores for
 * boards that clients may write. Each handler gets its board from Open, which picks a computed
 * race board or a stored plain one, and then works through IBoard alone. View and Ranks gather
 * rows loosely, with gaps and repeats, and leave it to Reply to tidy them. SetScore is the one
 * writer, and needs a PlainBoard.
 */
using Backend.Definitions.Events;
using Backend.GameServer.Events;
using Backend.Http;

namespace Backend.Platform.Boards;

/// <summary>The requests that read a leaderboard or write a score to it.</summary>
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
        var board = Open(call);
        var size = query.Integer("max", 1, MaxWindow);
        // With a focus on rank 50 and a size of 20, the window starts at 40 and covers 40 to 59. A
        // focus near the top is held at rank 1. Without a focus, or with one who is not on the
        // board, "from" decides; it counts from 0 and ranks from 1, hence the added 1, which is a
        // long so that int.MaxValue cannot overflow.
        var first = query.OptionalId("focus") is { } focus && board.RowOf(focus) is { } centre
            ? Math.Max(1, centre.Rank - size / 2)
            : query.Integer("from", 0, int.MaxValue) + 1L;

        var rows = board.Window(first, size).ToList();
        // The board is asked only when the window lacks the outlier. The result may be null, which
        // Reply accepts.
        var outlier = query.OptionalId("outlier") is { } id ? rows.Find(row => row.Account == id) ?? board.RowOf(id) : null;
        return Reply(board, rows.Append(outlier), outlier);
    }

    private static object Ranks(PlatformCall call)
    {
        var board = Open(call);
        // Repeats are dropped before the count is checked, so an id given twice uses up one place.
        var asked = call.Request.Query.Text("ids").Split(',').Select(text => Form.ParseId("ids", text)).Distinct().ToList();
        return asked.Count <= MaxWindow
            ? Reply(board, asked.Select(board.RowOf), board.RowOf(call.Account))
            : throw Refusal.Malformed($"At most {MaxWindow} players can be asked for at once.");
    }

    private static void SetScore(PlatformCall call)
    {
        var query = call.Request.Query;
        call.RequireSelf(query.Id("id"));
        // An id that belongs to a race opens as a RaceBoard, so the cast gives null and the write
        // is refused.
        var board = Open(call) as PlainBoard ?? throw Refusal.Forbidden("The scores of an event are counted by the server.");
        board.Record(call.Account, query.Amount("score"));
    }

    private static IBoard Open(PlatformCall call)
    {
        var id = call.Request.Segment("board");
        return Race.Find(call.Realm.Catalog, id) is { } race
            ? new RaceBoard(call.Db, race, call.Now, call.Language)
            : new PlainBoard(call.Db, id);
    }

    /// <summary>
    /// Rows may hold nulls and repeats, in any order: OfType drops the nulls, DistinctBy keeps one
    /// row for each account, and the sort restores the order of rank, which an appended outlier
    /// breaks.
    /// </summary>
    private static object Reply(IBoard board, IEnumerable<BoardRow?> rows, BoardRow? singledOut) => new
    {
        lb = new
        {
            boardsize = board.Size,
            rankgt = singledOut?.Record(),
            rankings =
                rows.OfType<BoardRow>().DistinctBy(row => row.Account).OrderBy(row => row.Rank).Select(row => row.Record()),
        },
    };
}
