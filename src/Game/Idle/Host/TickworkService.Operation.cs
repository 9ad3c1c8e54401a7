using Tickwork;

namespace Game.Idle;

// What belongs to the operation that is being played. None of it exists before the first SetContent.
public sealed partial class TickworkService
{
    private readonly Stack<IService> _operationServices = [];
    private QZLoaderService _loader = null!;
    private CurrencyGrantProcessor _currencyGrantProcessor = null!;
    private TimeSkipProcessor _timeSkipProcessor = null!;
    private VexorTimedBoost? _timedBoost;

    /// <summary>Another operation has been loaded. Its first stage has not begun yet.</summary>
    public event Action? onContentChanged;

    /// <summary>Whether an operation is loaded. Until then, the properties below are null.</summary>
    public bool HasContent => ClientContent is not null;

    /// <summary>Whether the operation that is being played is that of a live event.</summary>
    public bool IsInEvent => HasContent && ServerContent.Archetype is { IsEvent: true };

    public Content ServerContent { get; private set; } = null!;
    public ContentSim ClientContent { get; private set; } = null!;
    public ServerUserData UserData { get; private set; } = null!;
    public IModifierManager ModifierManager { get; private set; } = null!;
    public ICurrencyManager CurrencyManager { get; private set; } = null!;
    public IEconomy Economy { get; private set; } = null!;
    public IdleControllerQueue ControllerQueue { get; private set; } = null!;

    public StageSim? CurrentStage => (StageSim?)ClientContent?.currentStage;

    /// <summary>
    /// Plays another operation, rebuilt from the server's objects and caught up with the time since it was last played.
    /// Commands of the old one that are unsent are dropped.
    /// </summary>
    /// <exception cref="InvalidOperationException">Its definitions are missing: wait for the resource cache first.</exception>
    public void SetContent(Content serverContent)
    {
        Log.Warning("SetContent");
        var archetype = serverContent.Archetype ?? throw MissingDefinitions(serverContent);
        var lastNote = HasContent ? null : _presence.Find();
        TeardownContent();
        ServerContent = serverContent;
        BuildServices();
        if (UserData.isNew)
            GreetNewUser();

        ClientContent = _loader.LoadContent(archetype.TickworkId) ?? throw MissingDefinitions(serverContent);
        ClientContent.Load();
        Guard.Raise(onContentChanged);

        // From here until the time away has been evaluated, the simulation lives in the past.
        _timerService.MoveTo(serverContent.GetProbableStartTime());
        RegisterExternalModifiers();
        _timedBoost = serverContent.boostAd?.CreateBoost(serverContent, ModifierManager, _actionManager);
        _timedBoost?.Load(_timerService);
        ClientContent.BeginStage(_loader.LoadStage(ClientContent.contentData) ?? throw MissingDefinitions(serverContent));
        StartProcessors();

        var earnings = EvaluateTimeAway(out var didFlush, SettleLastRun(lastNote));
        if (earnings.HasEarnings)
            Presenter.WelcomeBack(earnings, flushIdle: !didFlush);
        _localNotificationManager?.SetContent(serverContent, ClientContent);
        _localNotificationManager?.OnResume();
        ForcedIdleGoal.UpdateTimeAwayAction(_actionManager);
        _presence.Write(serverContent);
    }

    /// <summary>The generator that makes the most per second, among the automated ones or among the others.</summary>
    public (Generator? Generator, double? PerSecond) GetTopGenerator(bool isAutomated)
    {
        (Generator? Generator, double? PerSecond) best = default;
        foreach (var (running, record) in (CurrentStage?.generators ?? []).Zip(ServerContent?.Generators ?? []))
        {
            if (running.IsAutomated() == isAutomated && running.payoutCurrencyPerSecond > (best.PerSecond ?? -1))
                best = (record, running.payoutCurrencyPerSecond);
        }

        return best;
    }

    /// <summary>Follows the server into the next stage. Null, with nothing more sent, if that cannot be loaded.</summary>
    internal StageSim? BeginNextStage()
    {
        StopProcessors();
        foreach (var generator in CurrentStage!.generators)
            generator.generatorSavedData.Ascend();
        CurrentStage.stageSavedData.Ascend();
        ClientContent.EndStage();
        ClientContent.contentSavedData.IncrementPlaythrough(ClientContent.contentData);
        UserData.StoreSavedData(ServerContent);
        ServerContent.ForceCurrencyToServerValue(CurrencyManager);
        if (_loader.LoadStage(ClientContent.contentData) is not { } stage)
            return null;

        ControllerQueue.EndStageChange();
        ClientContent.BeginStage(stage);
        StartProcessors();
        return stage;
    }

    private static InvalidOperationException MissingDefinitions(Content content) =>
        new($"The operation {content.id} cannot be played: not all of its definitions have arrived.");

    private void GreetNewUser()
    {
        var greeting = new NewUserAction();
        greeting.Load(UserData);
        _actionManager.QueueAction(greeting);
    }

    private void BuildServices()
    {
        UserData = new ServerUserData();
        UserData.SetContent(ServerContent);
        var savedData = Own(new ServerSavedDataManager(UserData));
        ModifierManager = Own(new ModifierManager(DataManager, _actionManager));
        CurrencyManager = Own(new StableCurrencyManager(DataManager, savedData, _actionManager));
        ServerContent.ForceCurrencyToServerValue(CurrencyManager);
        Economy = Own(new VexorEconomy(CurrencyManager, ModifierManager, _actionManager));
        var rewards = Own(new DummyRewardManager());
        _loader = Own(new QZLoaderService(
            _actionManager, DataManager, _difficultyManager, savedData, ModifierManager, _timerService, CurrencyManager, rewards,
            Economy));
        RegisterOperationActions(savedData, rewards);

        ControllerQueue = new IdleControllerQueue(ServerContent, CurrencyManager);
        AddToLateUpdate(ControllerQueue);
        _currencyGrantProcessor = new CurrencyGrantProcessor(ServerContent, ControllerQueue, CurrencyManager);
        _timeSkipProcessor = new TimeSkipProcessor(ServerContent, ControllerQueue, CurrencyManager);
    }

    private T Own<T>(T service) where T : IService
    {
        _operationServices.Push(service);
        return Loaded(service);
    }

    private void TeardownContent()
    {
        if (!HasContent)
            return;

        _localNotificationManager?.TeardownContent();
        ClientContent.EndStage();
        _timedBoost?.Cleanup();
        StopProcessors();
        RemoveFromLateUpdate(ControllerQueue);

        // Nothing sends these commands any more, and a restart may be waiting until none is left.
        ControllerQueue.Clear();
        ControllerQueue.CancelDelayedSend();
        while (_operationServices.TryPop(out var service))
            service.Cleanup();
    }

    private void StartProcessors()
    {
        _currencyGrantProcessor.Start();
        _timeSkipProcessor.Start();
    }

    private void StopProcessors()
    {
        _currencyGrantProcessor.Stop();
        _timeSkipProcessor.Stop();
    }
}
