using Backend;
using Engine.Hosting;
using Game.Framework;
using Game.Idle;
using Game.Shell;

namespace Game.Tests.Idle;

/// <summary>
/// The game without its screens, against the real backend: signed in, with the main operation running. Disposing it is a crash;
/// call <see cref="Quit"/> first to close it properly. With the same folder and clock, a new one is the next start.
/// </summary>
public class IdleGame : BackendGame
{
    /// <summary>Coarser than a frame, so that hours pass quickly.</summary>
    public const double Stride = 0.25;

    public IdleGame() : this(new HeadlessOptions())
    {
    }

    protected internal IdleGame(HeadStart start) : this(new HeadlessOptions(), start)
    {
    }

    protected internal IdleGame(HeadlessOptions options, HeadStart? start = null, TimeProvider? serversComputer = null)
        : base(options, serversComputer)
    {
        if (start is not null)
            BeginNewPlayers(start);
        Session.BootWithoutScreens();
        AwaitStart();
    }

    public ScreenlessApp App { get; private set; } = null!;

    public TickworkService Simulation => App.Simulation;

    public Game.Idle.Content Operation => Simulation.ServerContent;

    public StageSim Stage => Simulation.CurrentStage!;

    public IdleControllerQueue Queue => Simulation.ControllerQueue;

    public double Money => Operation.amount;

    /// <summary>The error dialogs that the player would have seen.</summary>
    public List<(string Title, string Text, Action? Confirm)> Dialogs => App.Dialogs;

    public void Play(double seconds) => Host.Run(seconds, Stride);

    /// <summary>Runs until every request has been answered and its definitions have arrived.</summary>
    public void Settle() => Host.RunUntil(
        () => Queue.IsIdle && !ServiceManager.Resolve<Game.Online.Resources.ResourceCache>().IsFetching, step: Stride);

    /// <summary>Minimises the window for a while.</summary>
    public void StayAway(double seconds)
    {
        Host.Minimise();
        Host.RunFrames(3);
        Host.Step(seconds);
        Host.Restore();
        Host.Step();
    }

    /// <summary>As after an error dialog: unsent commands are lost, and everything is loaded anew.</summary>
    public void Restart()
    {
        Assert.Empty(Dialogs);
        ServiceManager.OnTeardown();
        AwaitStart();
    }

    public void Quit() => Session.Dispose();

    /// <summary>Has the backend make a present, and waits for it.</summary>
    public void Give(string symbol, int quantity) => Server.Deliver(Host, symbol, quantity);

    /// <summary>From now on; the result reads each idle request as its path and fields, without "commands[]".</summary>
    public Func<string[]> RecordCommands()
    {
        var requests = RecordRequests();
        return () => [.. requests().Where(line => line.StartsWith("idle/")).Select(line => line.Replace("commands[]", ""))];
    }

    public void RestartWithAllAdsOpen()
    {
        OpenAllAds();
        Restart();
    }

    public override void Dispose()
    {
        base.Dispose();
        Assert.Empty(Dialogs);
    }

    private void AwaitStart()
    {
        Host.RunUntil(() => ScreenlessApp.Current is { Simulation.HasContent: true });
        App = ScreenlessApp.Current!;
    }
}
