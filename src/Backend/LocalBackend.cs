using System.Net;
using Backend.Definitions;
using Backend.GameServer;
using Backend.GameServer.Rules;
using Backend.GameServer.Users;
using Backend.Http;
using Backend.Platform;
using Backend.Platform.Accounts;
using Backend.Platform.Realtime;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.FileProviders;
using Microsoft.Extensions.Hosting;

namespace Backend;

/// <summary>The platform, the game server and the content server, listening on one loopback port.</summary>
public sealed class LocalBackend : IAsyncDisposable
{
    private const int MaxBodyBytes = 4 << 20;

    private readonly WebApplication _app;
    private readonly Realm _realm;
    private readonly Task _rehearsal;
    private bool _isStopped;

    private LocalBackend(WebApplication app, Realm realm)
    {
        _app = app;
        _realm = realm;
        _rehearsal = Task.Run(() => Rehearse(realm));
        Address = new Uri(app.Urls.Single());
    }

    /// <summary>Such as <c>http://127.0.0.1:41234/</c>.</summary>
    public Uri Address { get; }

    /// <summary>The value of the client's configuration key "platform".</summary>
    public string PlatformAddress => Address.GetLeftPart(UriPartial.Authority);

    /// <summary>The value of the client's configuration key "server".</summary>
    public string GameServerAddress => PlatformAddress + "/game/";

    /// <summary>The value of the client's configuration key "asset_server".</summary>
    public string ContentAddress => PlatformAddress + "/content/";

    /// <summary>Completes when requests are answered. It needs nothing of the calling thread, which may block on it.</summary>
    public static Task<LocalBackend> StartAsync(BackendOptions options) => Task.Run(async () =>
    {
        var opening = Task.Run(() => new Realm(options));
        var app = Build(options);
        try
        {
            var realm = await opening;
            Route(app, realm);
            await app.StartAsync();
            return new LocalBackend(app, realm);
        }
        catch
        {
            await app.DisposeAsync();
            if (opening.IsCompletedSuccessfully)
                opening.Result.Dispose();
            throw;
        }
    });

    /// <summary>
    /// Gives a player something from outside the game, announced under "GAME_REWARD.ISSUED" as soon as they listen.
    /// </summary>
    /// <param name="player">The id of the platform account.</param>
    /// <param name="symbol">Such as "agent.wick" or "time_skip.short_nap". An operation's stands for its idle currency.</param>
    /// <param name="quantity">How many, at least 1.</param>
    /// <param name="context">The feature of the client that shows the reward.</param>
    /// <param name="contextId">The transaction that this feature waits for.</param>
    public void Give(long player, string symbol, int quantity, string context = "gift", long contextId = 1)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(quantity);
        var resource = _realm.Catalog.Find(symbol) as Grantable
            ?? throw new ArgumentException($"Nothing that can be given has the symbol \"{symbol}\".", nameof(symbol));
        _realm.Database.Transact(db =>
            Turn.Take(_realm, db, player, turn => turn.SendGift(context, contextId, [new Reward(resource, quantity)])));
    }

    /// <summary>Has every player who is created from now on begin there.</summary>
    /// <exception cref="ArgumentException">The head start names something that is not defined.</exception>
    public void BeginNewPlayers(HeadStart start)
    {
        // A trial that is rolled back, so that a mistake is thrown here and not in the middle of a log-in.
        _realm.HeadStart = start;
        _realm.Database.Rehearse(db => _ = new Turn(_realm, db, Account.CreateGuest(db, language: null)));
    }

    /// <summary>
    /// A new refresh token for the account that was played last; null if there is none. No route leads here: it is for the
    /// process that owns the backend, when its player's tokens have been lost.
    /// </summary>
    public string? KeyToLastAccount() => _realm.Database.Transact(db =>
        Account.LastPlayed(db) is { } account
            ? new Secrets(db, _realm.Now).Issue(SecretKind.Refresh, account)
            : null);

    /// <summary>Sends a realtime message, with <paramref name="payload"/> as its JSON, to everybody who listens.</summary>
    public void Broadcast(string topic, object payload) => _realm.Realtime.Publish(Channels.Game, topic, payload);

    /// <summary>Stops at once. Requests under way lose their reply; none is left half done.</summary>
    public async ValueTask DisposeAsync()
    {
        if (Interlocked.Exchange(ref _isStopped, true))
            return;

        await _app.StopAsync(new CancellationToken(canceled: true)).ConfigureAwait(false);
        await _app.DisposeAsync().ConfigureAwait(false);
        await _rehearsal.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        _realm.Dispose();
    }

    /// <summary>Runs the code of a start-up's slowest requests once, so that it is compiled when the client asks.</summary>
    private static void Rehearse(Realm realm)
    {
        UserFeature.RehearseLogIn(realm);
        foreach (var definition in realm.Catalog.Definitions.DistinctBy(definition => definition.GetType()))
            definition.In(Localized.DefaultLanguage);
    }

    private static WebApplication Build(BackendOptions options)
    {
        var builder = WebApplication.CreateEmptyBuilder(new() { ContentRootPath = AppContext.BaseDirectory });
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(IPAddress.Loopback, options.Port);
            kestrel.Limits.MaxRequestBodySize = MaxBodyBytes;
        });
        builder.Services.AddRoutingCore().AddSingleton<IHostLifetime, GuestLifetime>();
        return builder.Build();
    }

    private static void Route(WebApplication app, Realm realm)
    {
        if (!realm.SharesClock)
            app.UseTimeHeader(() => realm.Now);
        app.UseRefusals(realm.Options.OnFault);
        app.UseLoopbackOnly();
        app.UseSingleSlashes();
        if (realm.Options.BundleFolder is { } bundles)
        {
            app.UseStaticFiles(new StaticFileOptions
            {
                RequestPath = "/content",
                FileProvider = new PhysicalFileProvider(Path.GetFullPath(bundles)),
                ServeUnknownFileTypes = true,
            });
        }

        app.UseWebSockets();
        app.UseRouting();
        var platform = PlatformRoutes.MapAll(app, realm);
        var game = new GameRoutes(app.MapGroup("/game"), realm);
        foreach (var feature in Feature.All)
        {
            feature.Map(platform);
            feature.Map(game);
        }
    }

    /// <summary>The process belongs to whoever started the backend, and so do its signals and its console.</summary>
    private sealed class GuestLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
