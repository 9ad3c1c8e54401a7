using Backend;
using Engine;
using Engine.Hosting;
using Game.Framework;
using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Shell;
using Tickwork;

namespace Varrow.Tools.Climb;

/// <summary>Something has ended the play, such as an error dialog. The game has to be started again.</summary>
internal sealed class InterruptedException(string reason) : Exception(reason);

/// <summary>
/// A computer with the real client and the real backend on it, but no screen, where days pass in seconds. Whatever lets time
/// pass can end in an <see cref="InterruptedException"/>.
/// </summary>
internal class ScreenlessGame : IDisposable
{
    /// <summary>How often the timers are looked at in a game with a screen.</summary>
    private const double Tick = 0.03;

    private const double Instant = 0.001;
    private const int MostFramesOfAWait = 10_000;

    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("screenless-");
    private readonly Func<ManualClock, GameClock> _newGameClock;
    private HeadlessOptions _computer;
    private BackendOptions _backendOptions;
    private GameSession _session;

    /// <param name="contentFolder">The folder that holds the definitions to be played.</param>
    /// <param name="seed">Of the dice of client and backend.</param>
    /// <param name="newGameClock">Makes the clock of one run of the program; by default, one that has only the date to go by.</param>
    public ScreenlessGame(string contentFolder, int seed = 1, Func<ManualClock, GameClock>? newGameClock = null)
    {
        var clock = new ManualClock();
        _newGameClock = newGameClock ?? (computer => new GameClock(computer));
        _computer = new HeadlessOptions
        {
            UserFolder = _folder.FullName,
            Seed = seed,
            Clock = clock,
            GameClock = _newGameClock(clock),
        };
        Host = new HeadlessHost(_computer);
        _session = new GameSession();
        _backendOptions = new BackendOptions
        {
            DataFolder = Path.Combine(Host.Folders.Data, "server"),
            ContentFolder = contentFolder,
            Clock = Host.GameClock,
            Seed = seed,
            OnFault = fault => Log.Exception(fault, "backend"),
        };
        StartBackend();

        // The names of buildings and goals end up in English reports, whatever the computer speaks.
        LanguageManager.SetLanguage("en");
    }

    public HeadlessHost Host { get; private set; }

    public LocalBackend Server { get; private set; } = null!;

    public static ScreenlessApp App => ScreenlessApp.Current!;

    public TickworkService Simulation => App.Simulation;

    public Game.Idle.Content Operation => Simulation.ServerContent;

    public StageSim Stage => Simulation.CurrentStage!;

    public static Game.Account.Character Character => Game.Account.Character.GetFirst()!;

    /// <summary>Seconds since the computer was switched on, whatever its date says.</summary>
    public double Now => Host.Clock.GetElapsedTime(0).TotalSeconds;

    /// <summary>The game's own time, in seconds since 1970.</summary>
    protected double GameTime => (Host.GameClock.GetUtcNow() - DateTimeOffset.UnixEpoch).TotalSeconds;

    /// <summary>The words of the error dialog that is up.</summary>
    protected static string? Dialog =>
        ScreenlessApp.Current?.Dialogs is [var first, ..] ? $"{first.Title}: {first.Text}" : null;

    protected virtual string PlatformAddress => Server.PlatformAddress;

    protected virtual string GameServerAddress => Server.GameServerAddress;

    /// <summary>Signs in and runs the main operation. Called again, it is the restart that an error dialog offers.</summary>
    public void Start()
    {
        _session.UseBackend(PlatformAddress, GameServerAddress, Server.ContentAddress);
        Host.Restore();
        if (ScreenlessApp.Current is null)
            _session.BootWithoutScreens();
        else
            ServiceManager.OnTeardown();

        Await(() => ScreenlessApp.Current is { Simulation.HasContent: true });
        Simulation.Events.SubscribeEventListener<ExceptionEvent>(ReportMissingData);
    }

    /// <summary>Runs frames until the condition holds and all definitions have arrived. It takes next to no time.</summary>
    public void Await(Func<bool> condition)
    {
        for (var frames = 0; !condition() || ResourceCache.Current.IsFetching; frames++)
        {
            if (frames == MostFramesOfAWait)
                throw new TimeoutException("The game waits for something that does not come.");
            Frame(frames < 10 ? Instant : Tick);
        }
    }

    /// <summary>Makes a request, and waits until it calls the action that it is given.</summary>
    public void Ask(Action<Action> request)
    {
        var isAnswered = false;
        request(() => isAnswered = true);
        Await(() => isAnswered);
    }

    /// <summary>Sends a request and waits for its answer. A failure ends in the error dialog.</summary>
    public void Ask(NetMsg.Builder request) =>
        Ask(done => request.OnSuccess(_ => done()).OnError(ErrorLogger.HandleError).Send());

    /// <summary>
    /// Lets time pass in front of the game. A collection starts the next cycle when it is noticed, so long frames would earn
    /// less than a player does: the timers are run whenever one is due, and only the frames in between are left out.
    /// </summary>
    public virtual void Watch(double seconds)
    {
        var (timers, end) = ((TimerService)Simulation.TimerService, Now + seconds);
        while (SecondsToNextCollection() is var wait && Now + wait < end)
        {
            Host.Clock.Advance(TimeSpan.FromSeconds(wait));
            timers.EvaluateAt(Time.UtcNow);
        }
        Frame(Math.Max(Instant, end - Now));
    }

    /// <summary>Minimises the window for a while.</summary>
    public virtual void StayAway(double seconds)
    {
        Host.Minimise();
        Await(() => Simulation.ControllerQueue.IsIdle);
        Frame(seconds);
        Host.Restore();
    }

    public virtual void Dispose()
    {
        EndProcess();
        StopBackend();
        _folder.Delete(recursive: true);
    }

    protected virtual void Frame(double seconds)
    {
        Host.Step(seconds);
        if (Dialog is not null)
            throw new InterruptedException(Dialog);
    }

    /// <summary>The client ends without a last word, and is ready for <see cref="Start"/> in a new process.</summary>
    protected void KillClient()
    {
        EndProcess();
        Host = new HeadlessHost(_computer);
        _session = new GameSession();
    }

    /// <summary>
    /// Kills the client and stops the backend. Those that come after it know only the time that was stored, and what the
    /// computer's clock shows by then.
    /// </summary>
    protected void SwitchOff(Action meanwhile)
    {
        EndProcess();
        StopBackend();
        meanwhile();
        _computer = _computer with { GameClock = _newGameClock(Host.Clock) };
        _backendOptions = _backendOptions with { Clock = _computer.GameClock! };
        StartBackend();
        Host = new HeadlessHost(_computer);
        _session = new GameSession();
    }

    /// <summary>Starts the backend on the data and the port of the last one.</summary>
    protected void StartBackend() =>
        Server = LocalBackend.StartAsync(_backendOptions with { Port = Server?.Address.Port ?? 0 }).GetAwaiter().GetResult();

    protected void StopBackend() => Server.DisposeAsync().AsTask().Wait();

    /// <summary>The game passes over this in silence, but with sound definitions it never happens.</summary>
    private static void ReportMissingData(ExceptionEvent report)
    {
        if (report.exception is DataNotFoundException missing)
            Log.Error(missing.Message);
    }

    private double SecondsToNextCollection()
    {
        var (soonest, now) = (double.MaxValue, Time.UtcNow);
        foreach (var generator in Stage.generators)
        {
            if (generator.generatorState is not AutoCollectState state)
                continue;
            var period = Math.Ceiling(state.collectDuration / Tick - 1e-4) * Tick;
            soonest = Math.Min(soonest, period - (now - generator.generatorSavedData.startProducingTime).TotalSeconds);
        }
        return Math.Max(0, soonest) + 1e-4;
    }

    /// <summary>Ends the session: without its services, it has nothing left to send.</summary>
    private void EndProcess()
    {
        ServiceManager.OnTeardown();
        _session.Dispose();
        Host.Dispose();
    }
}
