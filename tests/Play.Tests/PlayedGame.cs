using System.Globalization;
using System.Text;
using Backend;
using Engine;
using Engine.Hosting;
using Engine.Typography;
using Game.Ads;
using Game.Framework;
using Game.Idle;
using Game.IdleScreen;
using Game.Live;
using Game.Shell;
using Game.Ui;

namespace Play.Tests;

/// <summary>
/// The whole program without its window: shipped content, the real backend, and a player who clicks. Derive a test class from
/// it and call <see cref="Start"/>. An error in the log fails the test, unless it is taken with <see cref="TakeErrors"/>. A
/// request to another machine always does.
/// </summary>
public class PlayedGame : IDisposable
{
    private readonly RequestLog _requests = new();
    private readonly TestBackend _backend;
    private readonly string _folder = Directory.CreateTempSubdirectory("played-").FullName;
    private readonly HeadlessOptions _computer;
    private bool _withStory;
    private LossyLine? _line;

    public PlayedGame() : this(new HeadlessOptions())
    {
    }

    protected internal PlayedGame(HeadlessOptions computer)
    {
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo("en-US");
        _computer = (computer with { UserFolder = _folder }).WithGameClock();
        Host = new HeadlessHost(_computer);
        Session = new GameSession();
        _backend = new(new BackendOptions { DataFolder = ServerFolder, Clock = Host.GameClock, AllowCheats = true });
        StartBackend();
    }

    /// <summary>Frames, time, input, pictures and the log.</summary>
    public HeadlessHost Host { get; private set; }

    public GameSession Session { get; private set; }

    public LocalBackend Server => _backend.Server;

    public static UIMgr Panels => UIMgr.Current;

    public static IdlePanel Screen => Panels.FindPanelIfExists<IdlePanel>()!;

    public static MainHUDPanel Display => Panels.FindPanelIfExists<MainHUDPanel>()!;

    /// <summary>The topmost screen or popup that lies over the head-up display, if any.</summary>
    public static UIPanel? Cover =>
        Panels.ActivePanels.LastOrDefault(panel => panel.ExclusiveToLayer && panel.layer > Display.layer);

    /// <summary>The controls of the first machine.</summary>
    public static IdleGeneratorUI Row => Screen.generatorUIs[0];

    public static TickworkService Simulation => TickworkService.Current;

    public static long PlayerId => ServiceManager.Resolve<Game.Online.Platform.PlatformService>().User.id;

    /// <summary>The paths of all requests so far.</summary>
    protected IReadOnlyCollection<string> Requests => _requests.Paths;

    protected string ServerFolder => Path.Combine(_folder, "server");

    /// <summary>How much the player holds of a currency, by one of the <see cref="Game.Currency.CurrencySymbols"/>.</summary>
    public static int Balance(string symbol) => Game.Store.CurrencyController.Held(symbol)?.quantity ?? 0;

    /// <summary>Boots, accepts the terms if asked, and waits until the title screen has gone.</summary>
    public void Start()
    {
        Session.TellStory(_withStory);
        Session.Boot();
        AwaitStart();
    }

    /// <summary>Starts as a new player in the middle of the game: <c>Start(new("glasshouse", "500 brass"))</c>.</summary>
    public void Start(HeadStart start)
    {
        _backend.BeginNewPlayers(start);
        _withStory = start.WithStory;
        Start();
    }

    /// <summary>The rest of a start that is under way.</summary>
    public void AwaitStart() =>
        AcceptTermsUntil(() => Session.HasStarted && !Runtime.Scenes.FindAll<StartupLoadingScreen>().Any());

    /// <summary>The restart inside the process.</summary>
    public void Restart()
    {
        ServiceManager.OnTeardown();
        AwaitStart();
    }

    /// <summary>Does something that makes the game restart, and waits until it has.</summary>
    public void AwaitRestart(Action cause)
    {
        var before = Simulation;
        cause();
        Host.RunUntil(() => !before.IsAlive());
        AwaitStart();
    }

    /// <summary>Closes the program, and has it ready for the next <see cref="Start"/> that much later.</summary>
    public void Quit(TimeSpan awayFor = default, Action? meanwhile = null)
    {
        CloseClient();
        meanwhile?.Invoke();
        Host.Clock.Advance(awayFor);
        Host = new HeadlessHost(_computer);
        Session = new GameSession();
        Connect();
    }

    /// <summary>Has the backend make a present, and waits for it.</summary>
    public void Give(string symbol, int quantity) => Server.Deliver(Host, symbol, quantity);

    public void GiveGlim(int amount) => Give(Simulation.ServerContent.Archetype!.TickworkId, amount);

    /// <summary>Waits for the fight that has been asked for, ends it at once with this score, and closes its result.</summary>
    public void SkipFight(int score = 0)
    {
        Host.RunUntil(() => ServiceManager.Find<BossFight>() is { IsPlaying: true }, step: 0.1);
        var (fight, panel) = (ServiceManager.Resolve<BossFight>(), Await<BossFightPanel>());
        fight.AwardPoints(score);
        fight.Skip();
        Host.RunUntil(() => panel.closeButton!.IsInteractable, step: 0.1);
        Click(panel.closeButton!);
    }

    /// <summary>Waits out the wick of the playbill that is opening, and leaves it.</summary>
    public void ReadPlaybill()
    {
        var bill = Await<PlaybillPanel>();
        Host.RunUntil(() => bill.doneButton.IsRunning, step: 0.25);
        Host.Step();
        Click(bill.doneButton);
    }

    /// <summary>Runs frames until the panel is open and can be used.</summary>
    public T Await<T>() where T : UIPanel
    {
        WaitUntil(() => Usable<T>() is not null);
        return Usable<T>()!;
    }

    /// <summary>Waits until the panel stands still, and takes its picture if that is given a name.</summary>
    public T Settled<T>(string? picture = null) where T : UIPanel
    {
        var panel = Await<T>();
        Host.Run(seconds: 1, step: 0.1);
        if (picture is not null)
            Look(picture);
        return panel;
    }

    /// <summary>Clicks where it is seen. Whatever lies over it gets the click, as in the window.</summary>
    public void Click(Component target) => Host.Click(target.Owner);

    /// <summary>Clicks the one label that says this.</summary>
    public void Click(string words) => Click(Assert.Single(Runtime.Scenes.FindAll<Text>(), label => label.Value == words));

    /// <summary>What the active labels in it say, in their order.</summary>
    public static string[] Read(Component part) =>
        [.. part.Owner.GetAllInChildren<Text>().Select(label => label.Value).Where(words => words.Length > 0)];

    /// <summary>Saves the screen as NAME.png, if the environment variable VARROW_PICTURES names a folder for it.</summary>
    public void Look(string name)
    {
        if (Environment.GetEnvironmentVariable("VARROW_PICTURES") is { Length: > 0 } folder)
            Host.SavePicture(Path.Combine(Directory.CreateDirectory(folder).FullName, $"{name}.png"));
    }

    /// <summary>The messages of the errors logged so far, which thereby count as expected.</summary>
    public List<string> TakeErrors() => Host.TakeErrors();

    /// <summary>Starts the backend on the data and the port of the last one, and tells the game its address.</summary>
    public void StartBackend()
    {
        _backend.Start();
        Connect();
    }

    /// <summary>Restarts the backend on the shipped definitions, with one piece of one file replaced.</summary>
    /// <returns>The content folder that holds them.</returns>
    public string EditDefinitions(string file, string text, string replacement)
    {
        var content = Path.Combine(_folder, "content");
        EditedDefinitions.Write(content, file, text, replacement);
        StopBackend();
        _backend.Options = _backend.Options with { ContentFolder = content };
        StartBackend();
        return content;
    }

    /// <summary>
    /// Logs the player in as another computer does, and makes a request there. The backend then refuses what this game asks for.
    /// </summary>
    public void OpenElsewhere(string? path = null, long id = 0)
    {
        var token = ServiceManager.Resolve<Game.Online.Platform.PlatformService>().AccessToken!.Token;
        using var computer = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        computer.BaseAddress = new Uri(Server.GameServerAddress);
        computer.DefaultRequestHeaders.Add("X-Session-Id", "elsewhere");
        computer.DefaultRequestHeaders.Add("X-Request-Id", Guid.NewGuid().ToString());
        computer.DefaultRequestHeaders.Authorization = new("Bearer", Convert.ToBase64String(Encoding.UTF8.GetBytes(token)));
        Ask(computer.GetAsync($"user?client_api=11&access_token={token}"));
        if (path is not null)
            Ask(computer.PostAsync(path, new FormUrlEncodedContent([new("id", $"{id}")])));

        static void Ask(Task<HttpResponseMessage> request) => request.GetAwaiter().GetResult().EnsureSuccessStatusCode();
    }

    public void StopBackend() => _backend.Stop();

    /// <summary>Puts a <see cref="LossyLine"/> between the game and the backend. Call it before the start.</summary>
    public LossyLine LoseReplies()
    {
        _line = new LossyLine(Server.PlatformAddress);
        Connect();
        return _line;
    }

    public virtual void Dispose()
    {
        try
        {
            CloseClient();
        }
        finally
        {
            _line?.Dispose();
            StopBackend();
            Directory.Delete(_folder, recursive: true);
            _backend.Verify();
        }
        _requests.Dispose();
        Assert.All(_requests.Hosts, host => Assert.Equal("127.0.0.1", host));
    }

    /// <summary>The panel, if it is open and can be used.</summary>
    protected static T? Usable<T>() where T : UIPanel =>
        ServiceManager.Exists<UIMgr>()
        && Panels.FindPanelIfExists<T>() is { canvasGroup: { Interactable: true, BlocksPointer: true } } panel
            ? panel
            : null;

    protected void AcceptTermsUntil(Func<bool> condition)
    {
        WaitUntil(() => condition() || Usable<LegalPopupPanel>() is not null);
        if (!condition())
            Click(Usable<LegalPopupPanel>()!.acceptButton);
        WaitUntil(condition);
    }

    /// <summary>A host whose frames do not wait for the network gives it real time instead.</summary>
    protected void WaitUntil(Func<bool> condition)
    {
        if (Host.WaitsForWork)
            Host.RunUntil(condition);
        else
            Host.RunInRealTimeUntil(condition, step: 0.002);
    }

    private void Connect() => Session.UseBackend(
        _line?.Address ?? Server.PlatformAddress,
        _line is null ? Server.GameServerAddress : $"{_line.Address}/game/",
        Server.ContentAddress);

    private void CloseClient()
    {
        Session.Dispose();
        Host.Dispose();
        Host.AssertNoErrors();
    }
}
