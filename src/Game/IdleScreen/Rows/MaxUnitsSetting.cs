namespace Game.IdleScreen;

/// <summary>The player's choice whether a tap buys one unit, or as many as the money pays for.</summary>
public static class MaxUnitsSetting
{
    public const string Key = "use_max_units";

    public static bool Get() => Runtime.Preferences.GetInt(Key) != 0;

    public static void Set(bool useMax) => Runtime.Preferences.SetInt(Key, useMax ? 1 : 0);
}
