/*
 * Keeps one row per player and mail definition, and creates it when the player's mail is first
 * read rather than when a message is published. Every handler goes through Load, which adds the
 * missing rows and then reads those that have not expired. Search filters that list in memory;
 * Update changes state, expiry and acceptance, and sends a gift the first time a message is
 * accepted. Text and gifts come from the catalog, not from the row.
 */
using System.Globalization;
using Backend.GameServer.Rules;
using Backend.Http;
using Microsoft.Data.Sqlite;

namespace Backend.Platform.Mail;

/// <summary>A player's in-game mail: counting, searching and marking it, and accepting what is attached.</summary>
internal static class Mailbox
{
    private const string Root = "/object/mail/{player}";
    private const int MaxClauses = 20;
    private const int MaxUpdates = 100;

    /// <summary>The sender of all mail so far: the game itself.</summary>
    private const long Game = 0;

    public static void Map(PlatformRoutes routes)
    {
        routes.Get(Root, call => new { unreadCount = Load(call).Count(mail => mail.State == "Unread") });
        routes.Post($"{Root}/search", Search);
        routes.Put($"{Root}/bulk", Update);
    }

    private static object Search(PlatformCall call)
    {
        var clauses = call.Request.Json<Query>().Clauses;
        // Nulls in the JSON array are refused here, so the OfType below drops nothing and each
        // clause gets its result.
        if (clauses.Length > MaxClauses || clauses.Contains(null))
            throw Refusal.Malformed($"A search is a list of up to {MaxClauses} clauses.");

        var mailbox = Load(call);
        return new
        {
            results = clauses.OfType<Clause>().Select(clause =>
            {
                var found = mailbox.FindAll(clause.Matches);
                // The count covers all matches, even where fewer are listed. Without a limit all
                // are listed; a limit above the range of int is cut to its maximum, and a negative
                // one lists nothing.
                var listed = found.Take(clause.OnlyCount ? 0 : int.CreateSaturating(clause.Limit ?? found.Count));
                return new { count = found.Count, name = clause.Name, content = listed.Select(mail => mail.Record(call)) };
            }),
        };
    }

    private static void Update(PlatformCall call)
    {
        var entries = call.Request.Json<Updates>().UpdateMailRequests;
        if (entries.Length > MaxUpdates)
            throw Refusal.Malformed($"A request changes at most {MaxUpdates} messages.");

        foreach (var entry in entries)
        {
            // The pattern also fails for a null entry or one without an update, so both get this
            // refusal.
            if (entry is not { Update: { State: "Read" or "Unread" or "Deleted" } change })
                throw Refusal.Malformed("The state of mail is Read, Unread or Deleted.");

            // Mail is loaded again for each entry, so a second entry for the same message sees
            // what the first one stored. With a list loaded once before the loop, two accepting
            // entries would send the gift twice. Load returns the caller's mail only, which is why
            // the update below can go by the id alone.
            var mail = Load(call).Find(mail => mail.Id == entry.Id) ?? throw Refusal.NotFound($"You have no mail {entry.Id}.");
            var expires = change.Expires is null or "" ? mail.Expires : ParseTime(change.Expires);
            // Acceptance is never taken back: once true, it stays so whatever the request says.
            var isAccepted = mail.IsAccepted || change.AcceptAttachments;
            call.Db.Execute(
                $"UPDATE mail SET state = {change.State}, expires = {expires}, accepted = {isAccepted} WHERE id = {mail.Id}");
            // Only the step from not accepted to accepted sends the gift, so marking accepted mail
            // as read later gives nothing more.
            if (isAccepted && !mail.IsAccepted && mail.Definition.Gift is not [])
                call.WithPlayer(turn => turn.SendGift("mail", mail.Id, mail.Definition.Gift));
        }

        call.Notify("mail.refresh", call.Account);
    }

    /// <summary>Delivers what the player has not had yet, and returns all mail that has not expired, the newest first.</summary>
    private static List<Message> Load(PlatformCall call)
    {
        var (catalog, now) = (call.Realm.Catalog, call.NowMilliseconds);
        foreach (var definition in catalog.All<MailDefinition>())
        {
            // A deleted message keeps its row with the state Deleted, and an expired one keeps its
            // row too. Both therefore still count as delivered and do not come back.
            call.Db.Execute($"""
                INSERT INTO mail (account, definition, sent) SELECT {call.Account}, {definition.Key}, {now}
                WHERE NOT EXISTS (SELECT 1 FROM mail WHERE account = {call.Account} AND definition = {definition.Key})
                """);
        }

        // Deleted mail is in this list as well; a search leaves it out by naming other states.
        // Mail that expires exactly now is already gone.
        return
        [
            .. call.Db.Query($"""
                SELECT definition, id, sent, state, expires, accepted FROM mail
                WHERE account = {call.Account} AND (expires IS NULL OR expires > {now}) ORDER BY id DESC
                """, Read).OfType<Message>(),
        ];

        // A row whose definition is not found in the catalog becomes null, and OfType drops it. An
        // expiry of NULL in the database fails the cast to long? and so becomes null.
        Message? Read(SqliteDataReader row) => catalog.Named<MailDefinition>(row.GetString(0)) is { } definition
            ? new Message(definition, row.GetInt64(1), row.GetInt64(2), row.GetString(3), row[4] as long?, row.GetBoolean(5))
            : null;
    }

    /// <summary>
    /// A time without an offset is read as UTC: "1970-01-01T00:00:10" gives 10000.
    /// </summary>
    private static long ParseTime(string text) =>
        DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var time)
            ? time.ToUnixTimeMilliseconds()
            : throw Refusal.Malformed($"{Refusal.Quote(text)} is not a time.");

    /// <summary>One player's copy of a definition. Its times are milliseconds since 1970.</summary>
    private sealed record Message(MailDefinition Definition, long Id, long Sent, string State, long? Expires, bool IsAccepted)
    {
        /// <summary>
        /// A message has a single accepted flag, so all its attachments show the same state. Their
        /// ids are positions in the gift, from 1.
        /// </summary>
        public object Record(PlatformCall call) => new
        {
            id = Id,
            sent = Sent,
            receiverGamerTag = call.Account,
            senderGamerTag = Game,
            category = Definition.Category,
            subject = Definition.Subject[call.Language],
            body = Definition.Body[call.Language],
            state = State,
            expires = Expires is { } end ? DateTimeOffset.FromUnixTimeMilliseconds(end).UtcDateTime : (DateTime?)null,
            attachments = Definition.Gift.Select((gift, index) => new
            {
                id = index + 1,
                wrapped = gift.GrantRecord(),
                state = IsAccepted ? "Accepted" : "New",
                target = call.Account,
            }),
        };
    }

    private sealed record Query(Clause?[] Clauses);

    private sealed record Clause(
        string Name, bool OnlyCount, string[]? Categories = null, string[]? States = null,
        long? Limit = null, long? ForSender = null, long? Start = null)
    {
        /// <summary>
        /// A list left out lets everything pass, while an empty one matches nothing. Start is the
        /// highest id wanted: as the newest come first, a start of 40 continues a listing from
        /// message 40 downwards.
        /// </summary>
        public bool Matches(Message mail) =>
            Categories?.Contains(mail.Definition.Category) != false && States?.Contains(mail.State) != false
            && ForSender is null or Game && mail.Id <= (Start ?? long.MaxValue);
    }

    private sealed record Updates(Entry?[] UpdateMailRequests);

    private sealed record Entry(long Id, Change Update);

    private sealed record Change(string State, string? Expires = null, bool AcceptAttachments = false);
}
