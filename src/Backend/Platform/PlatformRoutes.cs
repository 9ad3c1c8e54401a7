using System.Text.Json;
using Backend.GameServer;
using Backend.Http;
using Backend.Platform.Accounts;
using Backend.Platform.Boards;
using Backend.Platform.Chat;
using Backend.Platform.Groups;
using Backend.Platform.Mail;
using Backend.Platform.Realtime;
using Backend.Platform.Social;

namespace Backend.Platform;

/// <summary>
/// The platform's paths. A handler runs in a transaction, and what it returns is the JSON of the reply. Whatever is not a GET
/// may change something: it needs a request id, and a repeat under the same id gets the first reply and changes nothing again.
/// </summary>
internal sealed class PlatformRoutes(IEndpointRouteBuilder endpoints, Realm realm, bool needsToken)
{
    /// <summary>The same routes, for the few paths that are called before there is a token.</summary>
    public PlatformRoutes Anonymous => new(endpoints, realm, needsToken: false);

    /// <summary>Maps the platform's own services, and returns the table to which the game's features add theirs.</summary>
    public static PlatformRoutes MapAll(IEndpointRouteBuilder endpoints, Realm realm)
    {
        var routes = new PlatformRoutes(endpoints, realm, needsToken: true);
        SignIn.Map(routes);
        Credentials.Map(routes);
        Entitlements.Map(routes);
        Sessions.Map(routes);
        Stats.Map(routes);
        Aliases.Map(routes);
        PublicText.Map(routes);
        SocialLists.Map(routes);
        GroupMembership.Map(routes);
        GroupOffices.Map(routes);
        GroupSearch.Map(routes);
        ChatRequests.Map(routes);
        Mailbox.Map(routes);
        TestMessages.Map(routes);
        Leaderboards.Map(routes);
        Telemetry.Map(routes);
        Channels.Map(routes);
        endpoints.MapGet("/realtime", context => RealtimeConnection.ServeAsync(context, realm));
        return routes;
    }

    public void Get(string route, Func<PlatformCall, object> handle) => Map(HttpMethods.Get, route, handle);

    public void Post(string route, Func<PlatformCall, object> handle) => MapChange(HttpMethods.Post, route, handle);

    public void Post(string route, Action<PlatformCall> handle) => Post(route, WithEmptyReply(handle));

    /// <summary>
    /// Maps a request that does no harm if it is carried out again, or whose reply holds tokens and so must not be kept.
    /// </summary>
    public void PostAnew(string route, Func<PlatformCall, object> handle) => Map(HttpMethods.Post, route, handle);

    public void PostAnew(string route, Action<PlatformCall> handle) => PostAnew(route, WithEmptyReply(handle));

    public void Put(string route, Func<PlatformCall, object> handle) => MapChange(HttpMethods.Put, route, handle);

    public void Put(string route, Action<PlatformCall> handle) => Put(route, WithEmptyReply(handle));

    public void Delete(string route, Func<PlatformCall, object> handle) => MapChange(HttpMethods.Delete, route, handle);

    public void Delete(string route, Action<PlatformCall> handle) => Delete(route, WithEmptyReply(handle));

    /// <summary>A page for a browser, which has no token.</summary>
    public void Page(string method, string route, Func<PlatformCall, WebPage> handle) =>
        endpoints.MapPage(method, route, request => Transact(request, handle));

    /// <summary>The client takes a body that it cannot read for a failure, so even nothing is an object.</summary>
    private static Func<PlatformCall, object> WithEmptyReply(Action<PlatformCall> handle) => call =>
    {
        handle(call);
        return new object();
    };

    private static byte[] Answer(PlatformCall call, Func<PlatformCall, object> handle) =>
        JsonSerializer.SerializeToUtf8Bytes(handle(call));

    private void MapChange(string method, string route, Func<PlatformCall, object> handle) =>
        MapBytes(method, route, call =>
            Receipt.AnswerOnce(
                call.Db, call.Caller, call.Request, isQueued: false, () => new ToldReply(Answer(call, handle), [])));

    private void Map(string method, string route, Func<PlatformCall, object> handle) =>
        MapBytes(method, route, call => Answer(call, handle));

    private void MapBytes(string method, string route, Func<PlatformCall, byte[]> answer) =>
        endpoints.MapJson(method, route, request => Transact(request, call =>
        {
            if (needsToken && call.Caller is null)
                throw Refusal.InvalidToken();
            if (route.Contains("{player}"))
                call.RequireSelf(Form.ParseId("player", request.Segment("player")));

            return answer(call);
        }));

    private T Transact<T>(Request request, Func<PlatformCall, T> handle)
    {
        var slowWork = new SlowWork();
        return slowWork.Around(
            () => realm.Database.Transact(db => handle(new PlatformCall(realm, db, request) { SlowWork = slowWork })));
    }
}
