using System.Text.Json;
using Backend.GameServer.Replies;
using Backend.Http;
using Backend.Storage;
using Microsoft.Data.Sqlite;

namespace Backend.GameServer;

/// <summary>A reply, and the places of the player's objects that it tells of.</summary>
internal sealed record ToldReply(byte[] Body, IEnumerable<Place> Told);

/// <summary>
/// Keeps the reply to each request that has changed something, in the transaction that made it. A client that gets no reply
/// asks again under the same id. It then gets the first reply, and nothing happens twice.
/// </summary>
internal static class Receipt
{
    private const int KeptForEachPlayer = 64;

    /// <summary>Answers a request once, and a repeat of it with the same reply.</summary>
    /// <param name="account">The sender; null for one without an account, or whose account has just been deleted.</param>
    /// <param name="isQueued">
    /// Whether it comes from the command queue. That sends one request at a time, so that only the last can be repeated.
    /// </param>
    /// <param name="answer">Carries the request out.</param>
    /// <param name="onRepeat">Gets the places that the first reply told of, and now tells of again.</param>
    public static byte[] AnswerOnce(
        Transaction db, long? account, Request request, bool isQueued, Func<ToldReply> answer,
        Action<List<Place>>? onRepeat = null)
    {
        var name = $"{request.Id} {request.PathAndQuery}";
        var earlier = isQueued
            ? db.Query($"SELECT reply, told FROM last_batches WHERE account = {account} AND request = {name}", Read)
            : db.Query($"SELECT reply, told FROM receipts WHERE account IS {account} AND request = {name}", Read);
        if (earlier is not [var (reply, told)])
            return isQueued ? AnswerBatch(db, account, name, answer) : AnswerOther(db, account, name, answer);

        if (told is not [])
            onRepeat?.Invoke(told);
        return reply;

        static (byte[], List<Place>) Read(SqliteDataReader row) =>
            (row.GetFieldValue<byte[]>(0), ReadPlaces(row.GetString(1)));
    }

    private static List<Place> ReadPlaces(string json)
    {
        try
        {
            return JsonSerializer.Deserialize<List<Place>>(json) ?? [];
        }
        catch (JsonException)
        {
            // Damaged. The client must get the reply all the same, or it would ask for ever.
            return [];
        }
    }

    /// <summary>A batch always changes something, if only its time.</summary>
    private static byte[] AnswerBatch(Transaction db, long? account, string name, Func<ToldReply> answer)
    {
        var (reply, told) = answer();
        db.Execute($"""
            INSERT INTO last_batches VALUES ({account}, {name}, {reply}, {JsonSerializer.Serialize(told)})
            ON CONFLICT DO UPDATE SET request = excluded.request, reply = excluded.reply, told = excluded.told
            """);
        return reply;
    }

    private static byte[] AnswerOther(Transaction db, long? account, string name, Func<ToldReply> answer)
    {
        var changes = CountChanges(db);
        var (reply, told) = answer();
        if (CountChanges(db) == changes)
            return reply;

        // The account may be the very thing that the request has deleted.
        db.Execute($"""
            INSERT INTO receipts (account, request, reply, told)
            VALUES ((SELECT id FROM accounts WHERE id = {account}), {name}, {reply}, {JsonSerializer.Serialize(told)})
            """);
        db.Execute($"""
            DELETE FROM receipts WHERE rowid IN (
                SELECT rowid FROM receipts WHERE account IS {account} ORDER BY rowid DESC LIMIT -1 OFFSET {KeptForEachPlayer})
            """);
        return reply;
    }

    private static long CountChanges(Transaction db) => db.Value<long>($"SELECT total_changes()");
}
