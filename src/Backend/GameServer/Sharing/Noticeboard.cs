using Backend.Http;
using Backend.Platform.Social;
using Backend.Storage;

namespace Backend.GameServer.Sharing;

/// <summary>The posts of all players. It keeps the newest fifty, and each player's last so that a repeat is noticed.</summary>
internal static class Noticeboard
{
    private const int MaxLength = 280;
    private const int Shown = 50;
    private const int TooLong = 186;
    private const int Repeated = 187;

    public static void Pin(Transaction db, long account, string post)
    {
        if (post.EnumerateRunes().Count() > MaxLength)
            throw new Refusal(403, "PostTooLongError", $"A notice has at most {MaxLength} characters.") { Code = TooLong };

        // Censoring is slow, so it is done here and not each time that anybody opens the page.
        var text = PublicText.Censor(PublicText.Line("notice", post, maxLength: 2 * MaxLength));
        if (text == db.Value<string>($"SELECT text FROM noticeboard WHERE account = {account} ORDER BY id DESC LIMIT 1"))
            throw new Refusal(403, "RepeatedPostError", "You have just pinned up the same words.") { Code = Repeated };

        db.Execute($"INSERT INTO noticeboard (account, text) VALUES ({account}, {text})");
        db.Execute($"""
            DELETE FROM noticeboard
            WHERE id NOT IN (SELECT id FROM noticeboard ORDER BY id DESC LIMIT {Shown})
              AND id NOT IN (SELECT MAX(id) FROM noticeboard GROUP BY account)
            """);
    }

    /// <summary>The newest first, with offensive words masked. An author without a public name is null.</summary>
    public static List<(string? Author, string Text)> Read(Transaction db) =>
        db.Query(
                $"SELECT account, text FROM noticeboard ORDER BY id DESC LIMIT {Shown}",
                row => (Account: row.GetInt64(0), Text: row.GetString(1)))
            .ConvertAll(post => (Aliases.Of(db, post.Account), post.Text));

    public static void Erase(Transaction db, long account) => db.Execute($"DELETE FROM noticeboard WHERE account = {account}");
}
