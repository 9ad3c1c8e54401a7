/*
 * Wires the simulation's services together for one test, on a manual clock that Pass moves. The
 * constructor builds the services in the order of their dependencies, fills the event pools,
 * queues the content action, loads four services and adds a currency and three modifier
 * categories. Enter then loads the content and begins a stage; Stage and Ascend need that to have
 * happened, since Content is null before it. Exceptions reported on the bus gather in Errors and
 * log lines in Log, where tests can check them.
 */
namespace Tickwork.Tests;

/// <summary>The smallest host there is: every service, wired up, on a clock of its own.</summary>
public sealed class World
{
    public const string Gold = "gold";
    public const string ContentId = "operation";
    /// <summary>
    /// The expected progress values in the timer tests follow from this tick length, so a change
    /// here changes them too.
    /// </summary>
    public const float TickSeconds = 0.03f;

    private readonly GlobalUpdateManager _frames = new();
    private readonly DifficultyManager _difficulty = new();
    /// <summary>
    /// The fixed seed gives the same draws in each run. The actions that get this object share one
    /// sequence, so an additional draw in one of them shifts what the others get.
    /// </summary>
    private readonly Random _seeds = new(1);

    /// <summary>With a <paramref name="folder"/> the player's records are kept in files there.</summary>
    public World(Bus bus, string? folder = null)
    {
        // Pools exists already, because property initializers run before this body, but it stays
        // empty until RegisterEvents and RegisterActions fill it, which has to come before
        // RequireAction below.
        Events = bus == Bus.Queued ? new ActionManager(Pools) : new ImmediateActionManager(Pools);
        // Subscribed ahead of the other services, so that exceptions reported during the rest of
        // the setup are kept as well.
        Events.SubscribeEventListener<ExceptionEvent>(report => Errors.Add(report.exception));
        // Built before Saved, because the file serializer takes the timers as an argument.
        Timers = new TimerService(_frames, TickSeconds, Clock) { Log = Log };
        Data = new StaticDataManager(Events);
        Saved = new SavedDataManager(Data, folder is null ? new NoStorage() : new JsonSerializer(folder, Timers) { Log = Log });
        Modifiers = new ModifierManager(Data, Events);
        Currencies = new UpgradeableCurrencyManager(Data, Saved, Events, Modifiers);
        Rewards = new RewardManager(Data, Events, Currencies);
        Economy = new Economy(Currencies, Modifiers, Events);
        Loader = new LoaderService(Events, Data, _difficulty, Saved, Modifiers, Timers, Currencies, Rewards, Economy);
        RegisterEvents();
        RegisterActions();

        var setContent = Events.RequireAction<SetContentAction>();
        setContent.Load(Saved.userSavedData, ContentId);
        Events.QueueAction(setContent);
        foreach (var service in new IService[] { Timers, Modifiers, Currencies, Rewards })
            service.Load();

        Data.AddData(new CurrencyData(Gold, null, isContentSpecific: true));
        Data.AddData(new GeneratorPayoutModifierCategoryData("payout+", 1, "+"));
        Data.AddData(new GeneratorPayoutModifierCategoryData("payout*", 2, "*"));
        Data.AddData(new GeneratorSpeedModifierCategoryData("speed*", 1, "*") { Log = Log });
    }

    public ManualClock Clock { get; } = new();
    public MemoryLog Log { get; } = new();
    public List<Exception> Errors { get; } = [];
    public EventPools Pools { get; } = new();
    public IActionManager Events { get; }
    public TimerService Timers { get; }
    public StaticDataManager Data { get; }
    public SavedDataManager Saved { get; }
    public ModifierManager Modifiers { get; }
    public UpgradeableCurrencyManager Currencies { get; }
    public RewardManager Rewards { get; }
    public Economy Economy { get; }
    public LoaderService Loader { get; }
    public IContent Content { get; private set; } = null!;

    public IStage Stage => Content.currentStage!;

    public double Money
    {
        get => Currencies.GetCurrencyAmount(Gold);
        set => Currencies.SetCurrencyAmount(Gold, value);
    }

    /// <summary>Loads the content and begins its current stage.</summary>
    public void Enter()
    {
        // The null-forgiving marks check nothing at run time: if the loader returned null for the
        // content, the call to Load would throw.
        Content = Loader.LoadContent(ContentId)!;
        Content.Load();
        Content.BeginStage(Loader.LoadStage(Content.contentData)!);
    }

    /// <summary>Ascends and begins the next stage; false when there is none.</summary>
    public bool Ascend()
    {
        // The listener copies the next stage out while the action is being handled, since the
        // action object is reused. It is tied to the stage that is current before the ascent, so
        // it has to be subscribed first. If no such action has been handled when Content.Ascend
        // returns, next is still null and the result is false.
        IStage? next = null;
        Events.SubscribeEventListener<AscendAction>(action => next = action.nextStage, Stage);
        Content.Ascend();
        if (next is not null)
            Content.BeginStage(next);
        return next is not null;
    }

    /// <summary>One frame of this length.</summary>
    public void Pass(double seconds)
    {
        // The clock moves first, so that whatever the frame update sets off already reads the new
        // time.
        Clock.Now += TimeSpan.FromSeconds(seconds);
        _frames.Update((float)seconds, (float)seconds);
    }

    /// <summary>Something of every <typeparamref name="TEvent"/> from now on, since the events themselves are reused.</summary>
    public List<T> Record<TEvent, T>(Func<TEvent, T> pick) where TEvent : class, IEvent
    {
        // The caller gets this same list, which starts empty and grows as events arrive; it can be
        // taken before the step under test and read after it.
        List<T> heard = [];
        Events.SubscribeEventListener<TEvent>(sent => heard.Add(pick(sent)));
        return heard;
    }

    /// <summary>Runs <paramref name="work"/> from inside a listener, where a queueing bus defers what it is given.</summary>
    public void WhileBusy(Action work)
    {
        // The subscription and the event share this fresh object as their key, which pairs each
        // call's work with its own event and not with that of another call.
        var instance = new object();
        Events.SubscribeEventListener<ErrorEvent>(_ => work(), instance);
        Events.QueueEvent(new ErrorEvent(), instance);
    }

    private void RegisterEvents()
    {
        Register<ExceptionEvent>();
        Register<StaticDataAddedEvent>();
        Register<CurrencyChangedEvent>();
        Register<ModifierRegisteredEvent>();
        Register<ModifierUnregisteredEvent>();
        Register<GeneratorBeganEvent>();
        Register<GeneratorStateChangedEvent>();
        Register<GeneratorPayoutChangedEvent>();
        Register<GeneratorSpeedChangedEvent>();
        Register<GeneratorUnitTargetHitEvent>();
        Register<GoalProgressedEvent>();
        Register<StageSelectedEvent>();
        Register<StageBeganEvent>();
        Register<AscensionAvailableEvent>();
    }

    /// <summary>
    /// Actions without constructor arguments go through Register, while the others need a factory
    /// that hands them the services they work on. The factories read those properties when they
    /// run, not when they are added.
    /// </summary>
    private void RegisterActions()
    {
        Register<SetContentAction>();
        Register<CreateGoalAction>();
        Register<ToggleBoostAction>();
        Pools.AddEventToPool(() => new IncrementTimedBoostAction(Timers));
        Pools.AddEventToPool(() => new BeginContentAction(Currencies, Saved));
        Pools.AddEventToPool(() => new NewStageAction(Currencies, _difficulty));
        Pools.AddEventToPool(() => new UpgradeCurrencyAction(Currencies));
        Pools.AddEventToPool(() => new BuyGeneratorAction(Currencies, Timers));
        Pools.AddEventToPool(() => new AutomateGeneratorAction(Currencies));
        Pools.AddEventToPool(() => new CollectFromGeneratorAction(Currencies, Economy, Timers));
        Pools.AddEventToPool(() => new IncrementGeneratorUnitAction(Currencies, Economy, Rewards) { Random = _seeds });
        Pools.AddEventToPool(() => new ClaimGoalAction(Rewards, Currencies) { Random = _seeds });
        Pools.AddEventToPool(() => new AscendAction(Loader, Data, Rewards, Economy, Currencies) { Random = _seeds });
    }

    private void Register<T>() where T : class, IEvent, new() => Pools.AddEventToPool(() => new T());
}
