using Backend.Storage;

namespace Backend.Platform.Accounts;

/// <summary>Who a player is. A guest has neither an e-mail address nor a password.</summary>
internal sealed record Account(long Id, string Language, string? Email, string? PasswordHash)
{
    public static long CreateGuest(Transaction db, string? language) =>
        db.Value<long>($"INSERT INTO accounts (language) VALUES ({LanguageOf(language) ?? "EN"}) RETURNING id");

    public static Account Get(Transaction db, long id) => db.Query(
        $"SELECT language, email, password FROM accounts WHERE id = {id}",
        row => new Account(id, row.GetString(0), row[1] as string, row[2] as string)).Single();

    public static Account? WithEmail(Transaction db, string email) =>
        db.Value<long?>($"SELECT id FROM accounts WHERE email = {Normalize(email)}") is { } id ? Get(db, id) : null;

    /// <summary>The account that was played last; null if none has been.</summary>
    public static long? LastPlayed(Transaction db) =>
        db.Value<long?>($"SELECT id FROM accounts JOIN players ON account = id ORDER BY heartbeat DESC, id DESC");

    public static string Normalize(string email) => email.Trim().ToLowerInvariant();

    /// <summary>The code of two letters that a locale or an Accept-Language header begins with, or null.</summary>
    public static string? LanguageOf(string? locale) =>
        locale is [var first, var second, ..] && char.IsAsciiLetter(first) && char.IsAsciiLetter(second) ? locale[..2] : null;
}
