namespace Game.Analytics.Tallykeep;

/// <summary>Stand-in: the publisher's event service. It sends nothing.</summary>
public sealed class Tallykeep
{
    public static Tallykeep Instance { get; } = new();

    public void Setup(TallykeepConfig config, TallykeepUserData userData) { }

    public void SendEvent(SessionBeginEvent happened) { }
}

/// <summary>Stand-in: the settings of the event service, as far as the start-up chooses them.</summary>
public sealed class TallykeepConfig
{
    public string? appId, appSecret, platform, clientVersion;
    public bool showDebugEvents, showEventResponse, isDevGame;
}

/// <summary>Stand-in: what the event service knows of the player. It knows nothing.</summary>
public sealed class TallykeepUserData;

/// <summary>Stand-in: the event that opens a session. It carries nothing.</summary>
public sealed class SessionBeginEvent;
