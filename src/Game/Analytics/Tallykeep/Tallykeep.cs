namespace Game.Analytics.Tallykeep;

/// <summary>What a logger asks of the service that it is attached to.</summary>
public interface ILoggerDelegate
{
    bool deferSendingEvents { get; }

    void BeforeSendEventData(EventTable data);
}

/// <summary>
/// The publisher's event service. It gives each event the player's data and hands it to the attached loggers, and it turns every
/// logged error into an event. The game attaches no logger that uploads.
/// </summary>
public sealed partial class Tallykeep : ILoggerDelegate
{
    public const long NoSession = -1;

    private readonly List<Logger> _loggers = [];
    private ITallykeepUserData? _userData;
    private int _mainThread;

    private Tallykeep() { }

    public static Tallykeep Instance { get; } = new();

    /// <summary>Null until <see cref="Setup"/>.</summary>
    public TallykeepConfig? config { get; private set; }

    /// <summary>While true, no batch is formed.</summary>
    public bool deferSendingEvents { get; set; }

    /// <summary>The start of the session, in Unix seconds.</summary>
    public long sessionStartTime { get; set; } = NoSession;

    public bool isSessionStarted => sessionStartTime != NoSession;

    public bool canSendEvents => _loggers.Count > 0;

    /// <summary>Replaces the settings, the user data and the loggers of an earlier call.</summary>
    public void Setup(TallykeepConfig config, ITallykeepUserData userData)
    {
        Cleanup();
        this.config = config;
        _userData = userData;
        _mainThread = Environment.CurrentManagedThreadId;
        if (config.showDebugEvents)
            AddLogger<DebugLogger>();
        Log.Written += OnLogMessageReceived;
    }

    public void Cleanup()
    {
        Log.Written -= OnLogMessageReceived;
        while (canSendEvents)
            RemoveLogger<Logger>();
        config = null;
        _userData = null;
    }

    /// <summary>Does nothing if a logger of this kind is attached already.</summary>
    public void AddLogger<T>() where T : Logger, new()
    {
        if (!_loggers.OfType<T>().Any())
            _loggers.Add(new T());
    }

    public void RemoveLogger<T>() where T : Logger
    {
        if (_loggers.OfType<T>().FirstOrDefault() is not { } logger)
            return;

        _loggers.Remove(logger);
        Guard.Raise(logger.Detach);
    }

    public void SendEvent(TallykeepEvent tallykeepEvent)
    {
        tallykeepEvent.userData = _userData;
        foreach (var logger in _loggers)
            logger.LogEvent(tallykeepEvent);
    }

    public void SendBatchEvents(IReadOnlyList<TallykeepEvent> events)
    {
        if (!canSendEvents)
            return;

        foreach (var each in events)
            each.userData = _userData;
        foreach (var logger in _loggers)
            logger.LogBatchEvents(events);
    }

    public void BeforeSendEventData(EventTable data) => config?.onBeforeSendEvent?.Invoke(data);

    private void OnLogMessageReceived(LogEntry entry)
    {
        if (entry.Level < LogLevel.Error)
            return;

        var error = new ErrorEvent(entry.Exception?.StackTrace, $"{entry.Level}", entry.Message, "", "LogMessageReceived", "");
        if (Environment.CurrentManagedThreadId == _mainThread)
            SendEvent(error);
        else
            Runtime.Work.Post(() => SendEvent(error));
    }
}
