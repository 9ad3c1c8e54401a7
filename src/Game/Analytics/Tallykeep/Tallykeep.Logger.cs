namespace Game.Analytics.Tallykeep;

public sealed partial class Tallykeep
{
    /// <summary>Decides what becomes of the events. It is made after <see cref="Setup"/>.</summary>
    public abstract class Logger
    {
        protected TallykeepConfig config { get; } =
            Instance.config ?? throw new InvalidOperationException("A logger is added after Tallykeep.Setup.");

        protected static bool deferSendingEvents => Instance.deferSendingEvents;

        public abstract void LogEvent(TallykeepEvent tallykeepEvent);

        public virtual void LogBatchEvents(IReadOnlyList<TallykeepEvent> events)
        {
            foreach (var each in events)
                LogEvent(each);
        }

        /// <summary>The event's data, with the application and the time added.</summary>
        public EventTable GetEventData(TallykeepEvent tallykeepEvent) => tallykeepEvent.GetEventData().Stamp(config);

        /// <summary>The logger has been removed, and must end whatever it has running.</summary>
        protected internal virtual void Detach() { }

        protected static void BeforeSendEventData(EventTable data) => Instance.BeforeSendEventData(data);

        /// <summary>The diagnostic sink. It writes nothing, so that a subclass can decide where the lines go.</summary>
        protected virtual void LogInternal(string text) { }
    }
}

/// <summary>Accepts every event and drops it: a place for a breakpoint.</summary>
public sealed class DebugLogger : Tallykeep.Logger
{
    public override void LogEvent(TallykeepEvent tallykeepEvent) { }
}
