namespace Game.Account;

// These settings belong to the device; the server knows nothing of them.
public sealed partial class Character
{
    public const string Preference_TwitterSharingActive = "twitter_sharing_active";
    public const string Preference_floatingAdHapticFeedbackActive = "floating_ad_haptic_feedback";

    public bool playerSettingTwitterSharingActive;
    public bool floatingAdHapticFeedbackActive;

    public static void SaveTwitterToPreference(bool value) => SaveFlag(Preference_TwitterSharingActive, value);

    public static void SaveFloatingAdHapticFeedbackToPreference(bool value) =>
        SaveFlag(Preference_floatingAdHapticFeedbackActive, value);

    public bool InitializeAndGetTwitterSettings() =>
        playerSettingTwitterSharingActive = ReadFlag(Preference_TwitterSharingActive, fallback: twitterShareActive);

    public bool InitializeAndGetFloatingAdHapticFeedback() =>
        floatingAdHapticFeedbackActive = ReadFlag(Preference_floatingAdHapticFeedbackActive, fallback: true);

    private static bool ReadFlag(string key, bool fallback) => Runtime.Preferences.GetInt(key, fallback ? 1 : 0) == 1;

    private static void SaveFlag(string key, bool value) => Runtime.Preferences.SetInt(key, value ? 1 : 0);
}
