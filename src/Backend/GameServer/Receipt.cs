using Backend.Http;
using Backend.Storage;

namespace Backend.GameServer;

/// <summary>
/// The reply to a request that has changed something, kept in the transaction that made it. A client that gets no reply asks
/// again under the same id. It then gets the first reply, and nothing happens twice.
/// </summary>
internal static class Receipt
{
    private const int KeptForEachPlayer = 64;

    /// <summary>Answers a request once, and a repeat of it with the same reply.</summary>
    /// <param name="account">The sender; null for one without an account, or whose account has just been deleted.</param>
    /// <param name="isQueued">Whether it comes from the command queue, whose many batches must not displace a purchase.</param>
    public static byte[] AnswerOnce(Transaction db, long? account, Request request, bool isQueued, Func<byte[]> answer)
    {
        var name = $"{request.Id} {request.PathAndQuery}";
        if (db.Value<byte[]>($"SELECT reply FROM receipts WHERE account IS {account} AND request = {name}") is { } earlier)
            return earlier;

        var changes = CountChanges(db);
        var reply = answer();
        if (CountChanges(db) == changes)
            return reply;

        // The account may be the very thing that the request has deleted.
        db.Execute($"""
            INSERT INTO receipts (account, request, is_queued, reply)
            VALUES ((SELECT id FROM accounts WHERE id = {account}), {name}, {isQueued}, {reply})
            """);
        db.Execute($"""
            DELETE FROM receipts WHERE rowid IN (
                SELECT rowid FROM receipts WHERE account IS {account} AND is_queued = {isQueued}
                ORDER BY rowid DESC LIMIT -1 OFFSET {KeptForEachPlayer})
            """);
        return reply;
    }

    private static long CountChanges(Transaction db) => db.Value<long>($"SELECT total_changes()");
}
