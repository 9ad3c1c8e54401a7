namespace Game.Services;

/// <summary>Stand-in: the second analytics service. It counts nothing.</summary>
public sealed class FirebaseAnalyticsManager
{
    public static void AdWatched() { }
}
