namespace Engine;

public enum LogLevel { Info, Warning, Error, Exception }

/// <param name="Context">The object or component that the entry is about, if any.</param>
public sealed record LogEntry(LogLevel Level, string Message, object? Context = null, Exception? Exception = null)
{
    // Taken now: by the time somebody reads the entry, the object may have moved or be gone.
    private readonly string _place = Context is null ? "" : $"{Context}: ";

    public override string ToString() => $"{Level.ToString().ToLowerInvariant()}: {_place}{Exception?.ToString() ?? Message}";
}

/// <summary>The one log. Hosts decide where its entries go; any thread may write.</summary>
public static class Log
{
    private static readonly Lock Gate = new();
    private static readonly HashSet<string> Said = [];
    private static bool _writing;

    /// <summary>Raised on the thread that wrote. What a listener logs itself is dropped, or one error would never end.</summary>
    public static event Action<LogEntry>? Written;

    public static void Info(string message, object? context = null) => Write(new(LogLevel.Info, message, context));

    public static void Warning(string message, object? context = null) => Write(new(LogLevel.Warning, message, context));

    public static void Error(string message, object? context = null) => Write(new(LogLevel.Error, message, context));

    public static void Exception(Exception exception, object? context = null) =>
        Write(new(LogLevel.Exception, $"{exception.GetType().Name}: {exception.Message}", context, exception));

    /// <summary>Logs an error once and then no more, for a fault that would otherwise be reported in every frame.</summary>
    public static void ErrorOnce(string message, object? context = null)
    {
        lock (Gate)
        {
            if (Said.Add(message))
                Error(message, context);
        }
    }

    internal static void ForgetRepeats()
    {
        lock (Gate)
            Said.Clear();
    }

    private static void Write(LogEntry entry)
    {
        lock (Gate)
        {
            if (_writing)
                return;

            _writing = true;
            Guard.Raise(Written, entry);
            _writing = false;
        }
    }
}
