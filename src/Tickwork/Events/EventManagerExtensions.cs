namespace Tickwork;

/// <summary>The steps that everybody takes with a bus.</summary>
public static class EventManagerExtensions
{
    /// <summary>A pooled event of a type that the host has to have registered.</summary>
    public static T RequireEvent<T>(this IEventManager bus) where T : class, IEvent => bus.GetEvent<T>() ?? throw NoFactory<T>();

    /// <summary>A pooled action of a type that the host has to have registered.</summary>
    public static T RequireAction<T>(this IActionManager bus) where T : class, IAction =>
        bus.GetAction<T>() ?? throw NoFactory<T>();

    /// <summary>Tells the listeners of <see cref="ExceptionEvent"/> at once.</summary>
    public static void Report(this IEventManager bus, object caller, Exception exception)
    {
        var report = bus.GetEvent<ExceptionEvent>() ?? new ExceptionEvent();
        report.caller = caller;
        report.exception = exception;
        bus.DispatchEventImmediate(report);
    }

    private static InvalidOperationException NoFactory<T>() =>
        new($"The event pools have no factory for {typeof(T).Name}; register one with AddEventToPool.");
}
