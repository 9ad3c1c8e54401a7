using Backend;
using Engine.Hosting;
using Game.Framework;
using Game.Online.Platform;
using Game.Shell;

namespace Game.Tests;

/// <summary>
/// A <see cref="TestGame"/> with the real backend beside it, on the same clock and with its data in the user's folder. A second
/// one with the same <see cref="HeadlessOptions.UserFolder"/> is the next start of the program.
/// </summary>
public class BackendGame : TestGame
{
    private readonly TestBackend _backend;

    public BackendGame() : this(new HeadlessOptions())
    {
    }

    /// <param name="options">The player's computer.</param>
    /// <param name="serversComputer">The clock of the backend's, if it runs on another.</param>
    protected internal BackendGame(HeadlessOptions options, TimeProvider? serversComputer = null) : base(options.WithGameClock())
    {
        _backend = new(new BackendOptions
        {
            DataFolder = Path.Combine(Host.Folders.Data, "backend"),
            Clock = serversComputer ?? Host.GameClock,
        });
        StartBackend();
    }

    public LocalBackend Server => _backend.Server;

    public static PlatformService Platform => ServiceManager.Resolve<PlatformService>();

    /// <summary>Starts the backend on the data and the port of the last one, and tells the game its address.</summary>
    public void StartBackend()
    {
        _backend.Start();
        Session.UseBackend(Server.PlatformAddress, Server.GameServerAddress, Server.ContentAddress);
    }

    /// <summary>Call it before the first log-in.</summary>
    public void BeginNewPlayers(HeadStart start) => _backend.BeginNewPlayers(start);

    /// <summary>Restarts the backend with every ad on offer from the first building on.</summary>
    protected void OpenAllAds()
    {
        var content = Path.Combine(Host.Folders.Data, "content");
        EditedDefinitions.WriteWithAllAdsOpen(content);
        StopBackend();
        _backend.Options = _backend.Options with { ContentFolder = content };
        StartBackend();
    }

    public void StopBackend() => _backend.Stop();

    /// <summary>Registers a platform client that has not signed in, with the routine service that it needs.</summary>
    public PlatformService ProvidePlatform()
    {
        if (!ServiceManager.CanResolve<CoroutineService>())
            ProvideComponent<CoroutineService>();
        return Provide(new PlatformService());
    }

    /// <summary>Registers a platform client, and runs frames until it has signed in.</summary>
    public PlatformService SignIn()
    {
        Await(ProvidePlatform().Initialize("EN"));
        return Platform;
    }

    /// <summary>After a boot or a restart: runs frames until the game has started, without asking for the terms.</summary>
    public void FinishStart() => Host.RunUntil(() =>
    {
        // In every frame, because signing in as a new player forgets it.
        TermsOfService.MarkAccepted();
        return Session.HasStarted;
    });

    /// <summary>Runs frames until the promise is complete.</summary>
    /// <exception cref="ErrorCode">It has failed.</exception>
    public T Await<T>(Promise<T> promise)
    {
        Host.RunUntil(() => promise.IsCompleted);
        return promise.GetResult();
    }

    public override void Dispose()
    {
        StopBackend();
        base.Dispose();
        _backend.Verify();
    }
}
