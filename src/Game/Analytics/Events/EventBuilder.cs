using System.Globalization;

namespace Game.Analytics;

/// <summary>
/// The catalogue of the game's analytics events, with one method for each. The reports expect many numbers as text, and
/// fractions in the current culture.
/// </summary>
public static partial class EventBuilder
{
    public const string Event_UserSetting_Key_AdTracking = "setting_ad_tracking";
    public const string Event_UserSetting_Key_Notification = "setting_notification";

    public static CoreEvent UI_MissionsButton(string currentScreen) =>
        Event("ui", "missions_button", new() { ["current_screen"] = currentScreen });

    public static CoreEvent UI_ShopButton(string currentScreen) =>
        Event("ui", "shop_button", new() { ["current_screen"] = currentScreen });

    public static CoreEvent UserSetting(string key, string setting, bool changed) =>
        Event("settings", "user_setting", new() { [key] = setting, ["changed"] = changed });

    /// <summary>Reports a setting, unless this value was the last one reported.</summary>
    /// <returns>True if the value replaces an earlier one.</returns>
    public static bool SetUserSettingIfChanged(string key, string setting)
    {
        var wasReported = Runtime.Preferences.Has(key);
        if (wasReported && Runtime.Preferences.GetString(key) == setting)
            return false;

        Runtime.Preferences.SetString(key, setting);
        UserSetting(key, setting, changed: wasReported).Track();
        return wasReported;
    }

    private static CoreEvent Event(string category, string name, Dictionary<string, object?> parameters) =>
        new(category, name, parameters);

    private static string Digits(long number) => number.ToString(CultureInfo.InvariantCulture);

    private static string General(double number) => number.ToString("G15", CultureInfo.CurrentCulture);

    private static string Exact(double number) => number.ToString("R", CultureInfo.CurrentCulture);

    private static string TwoDecimals(float number) => number.ToString("N2", CultureInfo.CurrentCulture);
}
