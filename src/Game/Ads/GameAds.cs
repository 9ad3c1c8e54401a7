namespace Game.Ads;

/// <summary>Stand-in: the videos that a player may watch for a reward. It has none.</summary>
public static class GameAds
{
    public static bool IsMuted { get; set; }

    public static void SetDataProcessingOptions(string[] options) { }

    public static void Initialize(float userIdTimeoutSeconds) { }
}
