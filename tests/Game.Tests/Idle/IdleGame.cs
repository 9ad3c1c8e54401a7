using Engine.Authoring;
using Engine.Hosting;
using Game.Framework;
using Game.Framework.Utility;
using Game.Idle;
using Game.Online.GameServer;
using Tickwork;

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

    protected internal IdleGame(HeadlessOptions options) : base(options)
    {
        TypeCatalog.Register(typeof(ScreenlessApp).Assembly);
        Mount("scenes", ("Loading.xml", """<scene><object name="Application"><ScreenlessApp/><VexorCommands/></object></scene>"""));
        Session.Boot();
        AwaitStart();
    }

    public TickworkService Simulation { get; private set; } = null!;

    public Game.Idle.Content Operation => Simulation.ServerContent;

    public StageSim Stage => Simulation.CurrentStage!;

    public IdleControllerQueue Queue => Simulation.ControllerQueue;

    public double Money => Operation.amount;

    /// <summary>The error dialogs that the player would have seen.</summary>
    public List<(string Title, string Text, Action? Confirm)> Dialogs { get; } = [];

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
        ServiceManager.OnTeardown();
        AwaitStart();
    }

    public void Quit() => Session.Dispose();

    /// <summary>Has the backend make a present, and waits for it.</summary>
    public void Give(string symbol, int quantity)
    {
        var hasArrived = false;
        ServiceManager.Resolve<GrantableClaimDispatcher>().OnReward += _ => hasArrived = true;
        Server.Give(Platform.User.id, symbol, quantity);
        Host.RunUntil(() => hasArrived);
    }

    /// <summary>From now on; the result reads each idle request as its path and fields, without "commands[]".</summary>
    public Func<string[]> RecordRequests()
    {
        var file = Path.Combine(Host.Folders.Data, "play.log");
        File.WriteAllText(file, "");
        ConfigDatabase.SetSessionOverride("LogPlay", "true");
        ConfigDatabase.SetSessionOverride("LogPlayFile", file);
        var prefix = Server.GameServerAddress + "idle/";
        return () =>
        [
            .. File.ReadLines(file)
                .Where(line => line.StartsWith(prefix, StringComparison.Ordinal))
                .Select(line => Uri.UnescapeDataString(line[prefix.Length..]).Replace("commands[]", "")),
        ];
    }

    public override void Dispose()
    {
        base.Dispose();
        Assert.Empty(Dialogs);
    }

    private void AwaitStart()
    {
        Host.RunUntil(() => ServiceManager.Exists<TickworkService>() && !ServiceManager.Resolve<GoalManager>().IsRunning);
        Simulation = ServiceManager.Resolve<TickworkService>();
        Provide<ErrorLogger>(new DialogRecorder(this));
    }

    private sealed class DialogRecorder(IdleGame game) : ErrorLogger
    {
        public override void OnError(string title, string explanation, Action? onConfirm, Action? onCancel) =>
            game.Dialogs.Add((title, explanation, onConfirm));
    }
}
