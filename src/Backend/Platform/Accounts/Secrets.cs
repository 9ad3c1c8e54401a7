using System.Security.Cryptography;
using System.Text;
using Backend.Storage;

namespace Backend.Platform.Accounts;

/// <summary>Something that proves who one is. Only the newest few of a kind stay valid for an account.</summary>
internal sealed record SecretKind(string Name, TimeSpan? Lifetime, int Length = 52, int Kept = 16)
{
    /// <summary>The client renews a token that has less than a day left, so this must be well above a day.</summary>
    public static SecretKind Access { get; } = new("access", TimeSpan.FromDays(30));

    public static SecretKind Refresh { get; } = new("refresh", null);

    public static SecretKind Realtime { get; } = new("realtime", TimeSpan.FromDays(30));

    public static SecretKind EmailCode { get; } = new("email_code", TimeSpan.FromHours(1), Length: 10, Kept: 1);

    public static SecretKind PasswordCode { get; } = new("password_code", TimeSpan.FromHours(1), Length: 10, Kept: 1);

    /// <summary>The token of an external account; its detail names the provider.</summary>
    public static SecretKind External { get; } = new("external", null);
}

internal sealed record Secret(long Account, string Detail);

/// <summary>Tokens and codes. Only their digests are stored: whoever reads the database cannot sign in with it.</summary>
internal sealed class Secrets(Transaction db, double now)
{
    private const string Alphabet = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    public string Issue(SecretKind kind, long account, string detail = "")
    {
        var text = RandomNumberGenerator.GetString(Alphabet, kind.Length);
        Keep(kind, text, account, detail);
        return text;
    }

    public void Keep(SecretKind kind, string text, long account, string detail)
    {
        var expires = now + kind.Lifetime?.TotalSeconds;
        db.Execute($"INSERT INTO secrets VALUES ({Digest(text)}, {kind.Name}, {account}, {expires}, {detail})");
        db.Execute($"""
            DELETE FROM secrets WHERE rowid IN (
                SELECT rowid FROM secrets WHERE account = {account} AND kind = {kind.Name}
                ORDER BY rowid DESC LIMIT -1 OFFSET {kind.Kept})
            """);
    }

    public Secret? Find(SecretKind kind, string? text) => text is null ? null : db.Query($"""
        SELECT account, detail FROM secrets
        WHERE digest = {Digest(text)} AND kind = {kind.Name} AND (expires IS NULL OR expires > {now})
        """, row => new Secret(row.GetInt64(0), row.GetString(1))).SingleOrDefault();

    public List<string> Details(SecretKind kind, long account) =>
        db.Query($"SELECT detail FROM secrets WHERE account = {account} AND kind = {kind.Name}", row => row.GetString(0));

    public void Revoke(SecretKind kind, long account) =>
        db.Execute($"DELETE FROM secrets WHERE account = {account} AND kind = {kind.Name}");

    private static byte[] Digest(string text) => SHA256.HashData(Encoding.UTF8.GetBytes(text));
}
