using System.Security.Cryptography;
using System.Text;
using Backend.Http;
using Backend.Storage;

namespace Backend.GameServer;

/// <summary>
/// The reply to a request, kept in the transaction that made it. When a connection breaks, an HTTP client or a proxy may
/// send a request again without being asked; it then gets the same reply, and nothing happens twice.
/// </summary>
internal sealed class Receipt(Transaction db, long account, Request request)
{
    private const int KeptForEachPlayer = 32;

    /// <summary>Two honest purchases can have the same bytes. Only the client's id tells them from a repeat.</summary>
    public bool HasRequestId => RequestId is not null;

    private string? RequestId => request.Header("X-Request-Id");

    private byte[] Digest =>
        field ??= SHA256.HashData([.. Encoding.UTF8.GetBytes($"{request.PathAndQuery}\n{RequestId}\n"), .. request.Body]);

    public byte[]? EarlierReply() =>
        db.Value<byte[]>($"SELECT reply FROM receipts WHERE account = {account} AND request = {Digest}");

    public byte[] Keep(byte[] reply)
    {
        db.Execute($"REPLACE INTO receipts VALUES ({account}, {Digest}, {reply})");
        db.Execute($"""
            DELETE FROM receipts WHERE rowid IN (
                SELECT rowid FROM receipts WHERE account = {account} ORDER BY rowid DESC LIMIT -1 OFFSET {KeptForEachPlayer})
            """);
        return reply;
    }
}
