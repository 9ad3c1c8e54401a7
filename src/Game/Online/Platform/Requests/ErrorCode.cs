namespace Game.Online.Platform;

/// <summary>The party that an error comes from.</summary>
public enum GameSystem
{
    GAME_CLIENT = 1,
    GAME_SERVER = 2,
    PLATFORM = 3,
}

/// <summary>Why a promise failed. It is an exception so that awaiting the promise can throw it.</summary>
public sealed class ErrorCode(long code, GameSystem system = GameSystem.GAME_CLIENT, string error = "", string message = "")
    : Exception(message)
{
    public ErrorCode(PlatformError err) : this(err.status, GameSystem.PLATFORM, err.error, err.message) => Module = err.service;

    /// <summary>The HTTP status for the platform's errors, which is 0 if no reply came.</summary>
    public long Code => code;

    public GameSystem System => system;

    public int SystemId => (int)system;

    /// <summary>The platform's service; "-1" for an error that names none.</summary>
    public string Module { get; } = "-1";

    /// <summary>Always 0: builds carry no source locations, but the text form has a place for one.</summary>
    public int LineNumber => 0;

    /// <summary>An identifier such as "InvalidTokenError".</summary>
    public string Error => error;

    /// <summary>
    /// Whether the platform may have carried out what has failed, because its reply was lost or cannot be read. The game then has
    /// to go on from the server's state.
    /// </summary>
    public bool MayBeDone { get; init; }

    public override string ToString() => FormattableString.Invariant($"{Code}:{SystemId}:{Module}:{LineNumber}:{Error}");
}
