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
    /// <param name="isQueued">
    /// Whether it comes from the command queue. That sends one request at a time, so that only the last can be repeated.
    /// </param>
    public static byte[] AnswerOnce(Transaction db, long? account, Request request, bool isQueued, Func<byte[]> answer)
    {
        var name = $"{request.Id} {request.PathAndQuery}";
        return isQueued ? AnswerBatch(db, account, name, answer) : AnswerOnce(db, account, name, answer);
    }

    /// <summary>A batch always changes something, if only its time.</summary>
    private static byte[] AnswerBatch(Transaction db, long? account, string name, Func<byte[]> answer)
    {
        if (db.Value<byte[]>($"SELECT reply FROM last_batches WHERE account = {account} AND request = {name}") is { } earlier)
            return earlier;

        var reply = answer();
        db.Execute($"""
            INSERT INTO last_batches VALUES ({account}, {name}, {reply})
            ON CONFLICT DO UPDATE SET request = excluded.request, reply = excluded.reply
            """);
        return reply;
    }

    private static byte[] AnswerOnce(Transaction db, long? account, string name, Func<byte[]> answer)
    {
        if (db.Value<byte[]>($"SELECT reply FROM receipts WHERE account IS {account} AND request = {name}") is { } earlier)
            return earlier;

        var changes = CountChanges(db);
        var reply = answer();
        if (CountChanges(db) == changes)
            return reply;

        // The account may be the very thing that the request has deleted.
        db.Execute($"""
            INSERT INTO receipts (account, request, reply)
            VALUES ((SELECT id FROM accounts WHERE id = {account}), {name}, {reply})
            """);
        db.Execute($"""
            DELETE FROM receipts WHERE rowid IN (
                SELECT rowid FROM receipts WHERE account IS {account} ORDER BY rowid DESC LIMIT -1 OFFSET {KeptForEachPlayer})
            """);
        return reply;
    }

    private static long CountChanges(Transaction db) => db.Value<long>($"SELECT total_changes()");
}
