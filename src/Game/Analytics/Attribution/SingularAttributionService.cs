using System.Collections;
using Game.Ads;

namespace Game.Analytics;

/// <summary>Stand-in: tells the attribution service how far a player has come. It tells nobody.</summary>
public sealed class SingularAttributionService : AttributionService
{
    public static void TrackLevelComplete(string level, int levelNumber) { }

    public static void TrackTutorialComplete() { }

    public static void TrackAdWatched(string placement, AdResult result) { }

    public override void Initialize() { }

    public override void SetQZID(long qzid) { }

    public override void TrackEvent(string name, Dictionary<string, object>? parameters) { }

    /// <summary>The part of the start that must wait for the player's consent.</summary>
    public IEnumerator FullyInitialize()
    {
        yield break;
    }
}
