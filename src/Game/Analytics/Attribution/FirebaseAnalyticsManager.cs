namespace Game.Analytics;

/// <summary>Stand-in: the second analytics service. It counts nothing.</summary>
public sealed class FirebaseAnalyticsManager
{
    public static void AdWatched() { }

    public static void TutorialComplete() { }

    public static void LevelComplete(string level) { }

    public static void Init() { }

    public static void SetUserId(string id) { }

    public static void SetFirebaseUserProperties(Idle.Content content) { }
}
