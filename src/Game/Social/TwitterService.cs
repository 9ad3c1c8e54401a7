namespace Game.Social;

/// <summary>Stand-in: sharing on a social network. It only knows whether the player's account is linked.</summary>
public sealed class TwitterService
{
    public static bool Authorized { get; set; }

    /// <summary>Forgets which moments have been shared.</summary>
    public static void ClearPreferences() => Runtime.Preferences.Delete("twitter_share_OpComplete");
}
