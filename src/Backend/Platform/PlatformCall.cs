using System.Globalization;
using Backend.Definitions;
using Backend.GameServer;
using Backend.Http;
using Backend.Platform.Accounts;
using Backend.Platform.Realtime;
using Backend.Storage;

namespace Backend.Platform;

/// <summary>One request to the platform, and what its handler works with.</summary>
internal sealed class PlatformCall
{
    private readonly double? _pretendedTime;

    public PlatformCall(Realm realm, Transaction db, Request request)
    {
        Realm = realm;
        Db = db;
        Request = request;
        Secrets = new Secrets(db, realm.Now);
        Caller = Secrets.Find(SecretKind.Access, request.Bearer)?.Account;
        _pretendedTime = Caller is { } caller && realm.Options.IsAdmin(caller) ? ParseTime(request.Header("X-GAME-TIME")) : null;
        Now = _pretendedTime ?? realm.Now;
    }

    public Realm Realm { get; }

    public Transaction Db { get; }

    public Request Request { get; }

    public required SlowWork SlowWork { get; init; }

    /// <summary>The time of the request. An administrator may ask for another, which tokens and codes do not follow.</summary>
    public double Now { get; }

    public long NowMilliseconds => (long)(Now * 1000);

    public Secrets Secrets { get; }

    /// <summary>The account of the request's token; null when there is no valid one.</summary>
    public long? Caller { get; }

    public long Account => Caller ?? throw Refusal.InvalidToken();

    public string Language => Localized.Closest(Accounts.Account.LanguageOf(Request.Header("Accept-Language")));

    /// <summary>Takes a turn on the caller's player, for the services that keep their state there or give rewards.</summary>
    public void WithPlayer(Action<Turn> act) => Turn.Take(Realm, Db, Account, act, _pretendedTime);

    /// <summary>
    /// Does what <see cref="WithPlayer"/> does, for a handler that both changes the player and makes the reply.
    /// </summary>
    public object AnswerWithPlayer(Func<Turn, object> answer)
    {
        object reply = null!;
        WithPlayer(turn => reply = answer(turn));
        return reply;
    }

    /// <summary>Makes a reply from the caller's player, who is first brought up to the present and saved.</summary>
    public object ReadPlayer(Func<Turn, object> read)
    {
        var turn = new Turn(Realm, Db, Account, _pretendedTime);
        turn.Save();

        // Looking at another time must not leave the player there.
        Db.IsDiscarded |= _pretendedTime is not null;
        return read(turn);
    }

    /// <summary>Tells these players, once the request has been committed, that something under the topic has changed.</summary>
    public void Notify(string topic, params IEnumerable<long> accounts) => Realm.Notify(Db, topic, accounts);

    /// <summary>Returns the id, or refuses it if no account has it.</summary>
    public long ExistingPlayer(long account) => Db.Value<long?>($"SELECT id FROM accounts WHERE id = {account}")
        ?? throw Refusal.NotFound($"There is no player {account}.");

    public void RequireSelf(long account)
    {
        if (account != Account)
            throw Refusal.Forbidden($"Player {account} is somebody else.");
    }

    private static double? ParseTime(string? text) =>
        DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var time)
            ? (time - DateTimeOffset.UnixEpoch).TotalSeconds
            : null;
}
