using System.Buffers.Text;
using System.Text;
using Backend.GameServer.Rules;
using Backend.Http;
using Backend.Platform.Accounts;
using Backend.Storage;

namespace Backend.GameServer;

/// <summary>
/// The game server's paths. A handler runs in a transaction, after the token has been checked. Whatever is not a GET may change
/// something: it needs a request id, and a repeat under the same id gets the first reply and changes nothing again.
/// </summary>
internal sealed class GameRoutes(IEndpointRouteBuilder endpoints, Realm realm)
{
    public void Get(string path, Action<GameCall> handle) => Map(HttpMethods.Get, path, (db, request) =>
        Answer(db, request, AccountOf(db, request.Query.Optional("access_token")), request.Query, handle).Body);

    public void Post(string path, Action<GameCall> handle) => MapChange(HttpMethods.Post, path, isQueued: false, handle);

    /// <summary>
    /// Maps a request that the player has decided on by what the game shows, such as a price or an offer. It is refused if the
    /// account has since been opened elsewhere, where that may have changed.
    /// </summary>
    public void PostIfCurrent(string path, Action<GameCall> handle) => Post(path, call =>
    {
        call.RequireCurrentSession();
        handle(call);
    });

    public void Delete(string path, Action<GameCall> handle) => MapChange(HttpMethods.Delete, path, isQueued: false, handle);

    /// <summary>Maps a request that passes through the client's command queue. Its commands run before the handler.</summary>
    public void PostQueued(string path, Action<GameCall>? handle = null, bool mayBypassQueue = false) =>
        MapChange(HttpMethods.Post, path, isQueued: !mayBypassQueue, call =>
        {
            if (!mayBypassQueue || call.Form.Optional("content_id") is not null || Batch.IsIn(call.Form))
                call.Settle();
            handle?.Invoke(call);
        });

    private static string? FromBase64(string? text) =>
        text is not null && Base64.IsValid(text) ? Encoding.UTF8.GetString(Convert.FromBase64String(text)) : null;

    /// <summary>The token is checked last: that of a deleted account is unknown when the deletion is repeated.</summary>
    private void MapChange(string method, string path, bool isQueued, Action<GameCall> handle) =>
        Map(method, path, (db, request) =>
        {
            var account = AccountOf(db, FromBase64(request.Bearer));
            return Receipt.AnswerOnce(
                db, account, request, isQueued, () => Answer(db, request, account, request.Form, handle),
                onRepeat: told => Turn.Take(realm, db, account!.Value, turn => turn.Outbox.TellAgain(told)));
        });

    private void Map(string method, string path, Func<Transaction, Request, byte[]> answer) =>
        endpoints.MapJson(method, path, request => realm.Database.Transact(db => answer(db, request)));

    private long? AccountOf(Transaction db, string? token) =>
        new Secrets(db, realm.Now).Find(SecretKind.Access, token)?.Account;

    private ToldReply Answer(Transaction db, Request request, long? account, Form form, Action<GameCall> handle)
    {
        var call = new GameCall(realm, db, account ?? throw Refusal.InvalidToken(), form)
        {
            Session = request.Header("X-Session-Id") is { Length: <= 64 } session ? session : null,
            Number = request.Number,
            Query = request.Query,
        };
        handle(call);
        return call.Finish();
    }
}
