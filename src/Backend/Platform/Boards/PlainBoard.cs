/*
 * Keeps client-written scores in the scores table and ranks them when they are read. The reading
 * members share one list, loaded by the first of them and kept for the life of the object, so a
 * score recorded after that does not show in the same instance.
 */
using Backend.Http;
using Backend.Storage;

namespace Backend.Platform.Boards;

/// <summary>A board to which clients write their own scores. It comes into being with the first, and pays nothing.</summary>
internal sealed class PlainBoard(Transaction db, string id) : IBoard
{
    private const int MaxIdLength = 100;
    private const int MaxBoardsOfAccount = 100;

    public long Size => Rows.Count;

    /// <summary>
    /// Equal scores get ranks of their own, in the order of rowid: scores of 9, 9 and 5 rank 1, 2
    /// and 3.
    /// </summary>
    private List<BoardRow> Rows => field ??= db.Query($"""
        SELECT account, row_number() OVER (ORDER BY score DESC, rowid) AS rank, score
        FROM scores WHERE board = {id} ORDER BY rank
        """, row => new BoardRow(row.GetInt64(0), row.GetInt64(1), row.GetDouble(2)));

    public IEnumerable<BoardRow> Window(long firstRank, int count) => Rows.Where(row => row.Rank >= firstRank).Take(count);

    public BoardRow? RowOf(long account) => Rows.Find(row => row.Account == account);

    public void Record(long account, double score)
    {
        // The row is written first so that the count includes it: overwriting a score on the 100th
        // board passes, and a 101st board is refused. The refusal undoes nothing itself, so the
        // transaction must not be committed after it.
        db.Execute($"REPLACE INTO scores VALUES ({id}, {account}, {score})");
        if (id.Length > MaxIdLength
            || db.Value<long>($"SELECT count(*) FROM scores WHERE account = {account}") > MaxBoardsOfAccount)
            throw Refusal.Malformed($"A player is on at most {MaxBoardsOfAccount} boards, named in {MaxIdLength} characters.");
    }
}
