namespace Game.Online.Platform.Realtime;

/// <summary>Why the messaging service did not do what was asked for one channel.</summary>
/// <param name="Channel">The channel that it is about.</param>
/// <param name="Description">In words.</param>
/// <param name="StatusCode">Like an HTTP status; 0 if the service did not answer.</param>
public sealed record RealtimeError(string Channel, string Description, int StatusCode = 0)
{
    private readonly DateTime _time = Time.UtcNow;

    public enum Level { Critical = 1, Warning = 2, Info = 3 }

    public enum Origin { Server, Client }

    /// <summary>A refusal is final. Silence, and a service that is in trouble, may pass.</summary>
    public Level Severity => StatusCode switch
    {
        >= 400 and < 500 => Level.Critical,
        0 or >= 500 => Level.Warning,
        _ => Level.Info,
    };

    public Origin Source => StatusCode == 0 ? Origin.Client : Origin.Server;

    /// <summary>The line for the log.</summary>
    /// <param name="operation">"Subscribe" or "Unsubscribe".</param>
    public string Describe(string operation)
    {
        var level = Severity switch
        {
            Level.Critical => "Critical ERROR",
            Level.Warning => "WARN",
            _ => "Info",
        };

        return $"{operation} {level}: {this}";
    }

    public override string ToString() =>
        $"{Source} : ECode: {StatusCode}) Desc: {Description}, Channel: {Channel}, Time: {PlatformTime.Format(_time)}";
}
