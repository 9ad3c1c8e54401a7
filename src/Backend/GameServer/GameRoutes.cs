using System.Buffers.Text;
using System.Text;
using Backend.GameServer.Rules;
using Backend.Http;
using Backend.Platform.Accounts;

namespace Backend.GameServer;

/// <summary>The game server's paths. A handler runs in a transaction, after the token has been checked.</summary>
internal sealed class GameRoutes(IEndpointRouteBuilder endpoints, Realm realm)
{
    public void Get(string path, Action<GameCall> handle) => Map(HttpMethods.Get, path, (call, _) => Answer(call, handle));

    /// <summary>A request that is repeated under the same request id gets its first reply, and changes nothing again.</summary>
    public void Post(string path, Action<GameCall> handle) =>
        Map(HttpMethods.Post, path, (call, receipt) => Direct(call, receipt, handle));

    public void Delete(string path, Action<GameCall> handle) => Map(HttpMethods.Delete, path, (call, _) => Answer(call, handle));

    /// <summary>For requests that pass through the client's command queue. Their commands run before the handler.</summary>
    public void PostQueued(string path, Action<GameCall>? handle = null, bool mayBypassQueue = false) =>
        Map(HttpMethods.Post, path, (call, receipt) => Queued(call, receipt, handle, mayBypassQueue));

    private static byte[] Direct(GameCall call, Receipt receipt, Action<GameCall>? handle)
    {
        if (!receipt.HasRequestId)
            return Answer(call, handle);
        if (receipt.EarlierReply() is { } earlier)
            return earlier;

        var reply = Answer(call, handle);
        return call.HasTurn ? receipt.Keep(reply) : reply;
    }

    private static byte[] Queued(GameCall call, Receipt receipt, Action<GameCall>? handle, bool mayBypassQueue)
    {
        if (mayBypassQueue && call.Form.Optional("content_id") is null && !Batch.IsIn(call.Form))
            return Direct(call, receipt, handle);

        // The queue writes the time of sending into each request, and sends one at a time: the same bytes are a repeat.
        if (receipt.EarlierReply() is { } earlier)
            return earlier;

        call.Settle();
        return receipt.Keep(Answer(call, handle));
    }

    private static byte[] Answer(GameCall call, Action<GameCall>? handle)
    {
        handle?.Invoke(call);
        return call.Finish();
    }

    private void Map(string method, string path, Func<GameCall, Receipt, byte[]> answer) =>
        endpoints.MapJson(method, path, request => realm.Database.Transact(db =>
        {
            var isGet = HttpMethods.IsGet(method);
            var token = isGet ? request.Query.Optional("access_token") : FromBase64(request.Bearer);
            var account = new Secrets(db, realm.Now).Find(SecretKind.Access, token)?.Account ?? throw Refusal.InvalidToken();
            var call = new GameCall(realm, db, account, isGet ? request.Query : request.Form)
            {
                Session = request.Header("X-Session-Id") is { Length: <= 64 } session ? session : null,
            };
            return answer(call, new Receipt(db, account, request));
        }));

    private static string? FromBase64(string? text) =>
        text is not null && Base64.IsValid(text) ? Encoding.UTF8.GetString(Convert.FromBase64String(text)) : null;
}
