using Game.Online.Platform.Auth;
using Game.Services;

namespace Game.Online.Platform;

/// <summary>Stand-in: the client of the platform. It asks nobody, and is signed in at once as an empty account.</summary>
public class PlatformService
{
    public User User { get; } = new();

    public AccessToken? AccessToken { get; set; }

    public string? Shard { get; set; }

    public AnalyticsTracker Analytics { get; } = new();

    public virtual Promise<Unit> Initialize(string language)
    {
        var started = new Promise<Unit>();
        started.CompleteSuccess(default);
        return started;
    }
}
