using Engine.Platform;
using Game.Framework;
using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Online.Resources;
using Game.Serialization;
using Game.Shell;

namespace Game.Tests.Online.GameServer;

/// <summary>
/// The game with the services of the game-server link. Its server is a folder: each path answers with the file that
/// <see cref="Answer"/> has put there, and with 404 before that.
/// </summary>
public class LinkTest : TestGame
{
    public LinkTest()
    {
        ProvideComponent<CoroutineService>();
        Platform = Provide(new PlatformService());
        ProvideLink(this);
        ConfigDatabase.SetSessionOverride("server", new Uri(ServerFolder).AbsoluteUri);
    }

    public PlatformService Platform { get; }

    public static RootObjectStore Store => ServiceManager.Resolve<RootObjectStore>();

    public static ResourceCache Cache => ResourceCache.Current;

    public static EventBuffer Buffer => ServiceManager.Resolve<EventBuffer>();

    private string ServerFolder => Path.Combine(Host.Folders.Data, "server");

    /// <summary>
    /// Adds the services of the link, and the idle host that definitions enter, to a game that has a platform client.
    /// </summary>
    public static void ProvideLink(TestGame game)
    {
        GameClientApiVersion.Register();
        game.Provide(new StreamFactoryService());
        game.Provide(new RootObjectStore(typeof(LinkTest).Assembly));
        ServiceManager.Provide(new ResourceCacheResolver());
        game.Provide(new EventBuffer());
        game.Provide(new GrantableClaimDispatcher());
        game.ProvideComponent<TickworkService>().Initialize(() => { });
    }

    public void Answer(string path, string body) =>
        AtomicFile.Write(Path.Combine(ServerFolder, path), System.Text.Encoding.UTF8.GetBytes(body));

    /// <summary>Sends the request and runs frames until one of its callbacks has been called.</summary>
    public (Response Response, bool Succeeded) Exchange(NetMsg.Builder request)
    {
        (Response, bool)? outcome = null;
        request.OnSuccess(response => outcome = (response, true)).OnError(response => outcome = (response, false)).Send();
        Host.RunUntil(() => outcome is not null);
        return outcome!.Value;
    }

    /// <summary>Has the server send these records, in the reply to a request.</summary>
    public Response Receive(string records)
    {
        Answer("records", records);
        return Exchange(NetMsg.Post("records")).Response;
    }

    public Response Update(string serverKey, string fields) => Receive($$"""{"action":"update","{{serverKey}}":{{fields}}}""");

    /// <summary>Puts definitions into the cache: each an id, a server type key, and its own fields without braces.</summary>
    public void Define(params (long Id, string Type, string Fields)[] definitions) => Receive(Definitions(definitions));

    public static string Definitions(params (long Id, string Type, string Fields)[] definitions)
    {
        var records = definitions.Select(each => $$"""
            {"id":{{each.Id}},"root_type":"{{each.Type}}","full_resource_symbol":"{{each.Type}}.{{each.Id}}",
             "version":"v{{each.Id}}"{{(each.Fields == "" ? "" : ",")}}{{each.Fields}}}
            """);
        return $$$"""{"action":"update","resource_cache":{"id":1,"resources":[{{{string.Join(',', records)}}}]}}""";
    }

    /// <summary>Every key that the event buffer delivers from now on, of those given.</summary>
    public List<object> Listen(params object[] keys)
    {
        var heard = new List<object>();
        foreach (var key in keys)
            Buffer.Subscribe(key, () => heard.Add(key));
        return heard;
    }

    public void FinishFetching() => Host.RunUntil(() => !Cache.IsFetching);
}
