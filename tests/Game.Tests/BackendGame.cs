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
    private readonly System.Collections.Concurrent.ConcurrentQueue<Exception> _faults = [];

    public BackendGame() : this(new HeadlessOptions())
    {
    }

    protected internal BackendGame(HeadlessOptions options) : base(options) => StartBackend();

    public LocalBackend Server { get; private set; } = null!;

    public static PlatformService Platform => ServiceManager.Resolve<PlatformService>();

    /// <summary>Starts the backend on the data of the last one, and tells the game its address.</summary>
    public void StartBackend(int port = 0)
    {
        Server = LocalBackend.StartAsync(new BackendOptions
        {
            DataFolder = Path.Combine(Host.Folders.Data, "backend"),
            Clock = Host.Clock,
            Port = port,
            OnFault = _faults.Enqueue,
        }).GetAwaiter().GetResult();
        Session.UseBackend(Server.PlatformAddress, Server.GameServerAddress, Server.ContentAddress);
    }

    public void StopBackend() => Server.DisposeAsync().AsTask().GetAwaiter().GetResult();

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
        Assert.Empty(_faults);
    }
}
