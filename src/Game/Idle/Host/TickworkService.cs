using Tickwork;

namespace Game.Idle;

/// <summary>
/// The host of the idle simulation, and the game's door to it. The clock, the bus and the static data are built once by
/// <see cref="Initialize"/>; everything else is built anew for each operation by <see cref="SetContent"/>.
/// </summary>
public sealed partial class TickworkService : Component, IGlobalUpdateManager
{
    private const float TickSeconds = 0.03f;

    private readonly GlobalUpdateManager _frames = new();
    private readonly DifficultyManager _difficultyManager = new();
    private readonly EventPools _eventPools = new(poolSize: 2);
    private TimerService _timerService = null!;
    private ImmediateActionManager _actionManager = null!;
    private ScreenTimeTracker? _screenTimeTracker;
    private PresenceNote _presence = null!;
    private ContentLocalNotificationManager? _localNotificationManager;
    private Action? _afterInitializeCallbacks;
    private bool _initialized;

    public static TickworkService Current => ServiceManager.Resolve<TickworkService>();

    /// <summary>The bus. It outlives operations, and so do its listeners until they unsubscribe.</summary>
    public IEventManager Events => _actionManager;

    public ITimerService TimerService => _timerService;

    /// <summary>Shows what happens in an operation. The application sets it before the first one starts.</summary>
    public IIdlePresenter Presenter { get; set; } = null!;

    public ArchetypeDataManager DataManager { get; private set; } = null!;

    /// <summary>Has to run before the log-in: definitions enter <see cref="DataManager"/> as they arrive.</summary>
    public void Initialize(Action onInitializeComplete)
    {
        _timerService = Loaded(new TimerService(this, TickSeconds, Time.Clock) { Log = SimulationLog.Instance });
        RegisterEvents();
        _actionManager = Loaded(new ImmediateActionManager(_eventPools));
        _actionManager.SubscribeEventListener<ExceptionEvent>(HandleIdleException);
        DataManager = Loaded(new ArchetypeDataManager(_actionManager));
        DataManager.AddData(new CurrencyData(Content.CurrencyId, rarityId: "", isContentSpecific: true));
        _screenTimeTracker = new ScreenTimeTracker(_actionManager);
        _screenTimeTracker.Load();
        _presence = new PresenceNote();
        _localNotificationManager = new ContentLocalNotificationManager(_actionManager);

        onInitializeComplete();
        _initialized = true;
        Guard.Raise(_afterInitializeCallbacks);
        _afterInitializeCallbacks = null;
    }

    public void AfterInitialized(Action callback)
    {
        if (_initialized)
            callback();
        else
            _afterInitializeCallbacks += callback;
    }

    /// <summary>The start-up is over, which changes nothing for the simulation.</summary>
    public void OnApplicationLoadComplete() { }

    public void AddToUpdate(IUpdateable updateable) => _frames.AddToUpdate(updateable);
    public void RemoveFromUpdate(IUpdateable updateable) => _frames.RemoveFromUpdate(updateable);
    public void AddToFixedUpdate(IFixedUpdateable updateable) => _frames.AddToFixedUpdate(updateable);
    public void RemoveFromFixedUpdate(IFixedUpdateable updateable) => _frames.RemoveFromFixedUpdate(updateable);
    public void AddToLateUpdate(ILateUpdateable updateable) => _frames.AddToLateUpdate(updateable);
    public void RemoveFromLateUpdate(ILateUpdateable updateable) => _frames.RemoveFromLateUpdate(updateable);

    protected override void OnFrame()
    {
        // Frames go on in a minimised window. The timers rest, so that this is time away; the late walk still sends.
        if (Runtime.IsPaused)
            return;

        NoticeSleep();
        if (HasContent)
            _presence.RenewWhenDue(IsOfferingReentryBoost ? null : ServerContent);
        SettleEndedBoost();
        _frames.Update(Time.Delta, Time.UnscaledDelta);
    }

    protected override void OnFixedStep() => _frames.FixedUpdate(Time.FixedStep);

    protected override void OnLateFrame() => _frames.LateUpdate(Time.Delta, Time.UnscaledDelta);

    private static T Loaded<T>(T service) where T : IService
    {
        service.Load();
        return service;
    }

    /// <summary>
    /// Missing data is everyday life here: an agent's bonus may name a generator of a stage that is still far away.
    /// </summary>
    private static void HandleIdleException(ExceptionEvent report)
    {
        if (report.exception is not DataNotFoundException)
            Log.Exception(report.exception);
    }
}
