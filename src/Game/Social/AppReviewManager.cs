namespace Game.Social;

/// <summary>Stand-in: asks a contented player for a review. It never asks, and can only forget the answer.</summary>
public static class AppReviewManager
{
    public static void ClearPreferences() => Runtime.Preferences.Delete("RatingAgreed");
}
