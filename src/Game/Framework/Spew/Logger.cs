using System.Globalization;

namespace Game.Framework.Spew;

/// <summary>Where the topic loggers (see TopicLoggers.targets) end: the engine's log, behind one filter.</summary>
public static class Logger
{
    private const int ChunkLength = 990;

    /// <summary>Only messages that contain this text are written.</summary>
    public static string filter { get; set; } = "";

    public static void DoSpew(object msg) => Write(msg.ToString() ?? "", null);

    public static void DoSpew(string msg, object?[] args) => Write(string.Format(CultureInfo.InvariantCulture, msg, args), null);

    public static void DoSpew(object msg, SceneObject context) => Write(msg.ToString() ?? "", context);

    /// <summary>Writes a long text in pieces that no log cuts short. The filter does not apply.</summary>
    public static void DoLongSpew(string content, SceneObject? context = null)
    {
        var rest = content.AsSpan();
        for (; rest.Length > ChunkLength; rest = rest[ChunkLength..])
            Log.Info($"LongSpew:  : {rest[..ChunkLength]}", context);
        Log.Info(rest.ToString(), context);
    }

    private static void Write(string text, SceneObject? context)
    {
        if (text.Contains(filter, StringComparison.Ordinal))
            Log.Info(text, context);
    }
}
