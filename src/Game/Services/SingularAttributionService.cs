namespace Game.Services;

/// <summary>Stand-in: tells the attribution service how far a player has come. It tells nobody.</summary>
public sealed class SingularAttributionService
{
    public static void TrackLevelComplete(string level, int levelNumber) { }

    public static void TrackTutorialComplete() { }

    public static void TrackAdWatched(string placement, AdResult result) { }
}
