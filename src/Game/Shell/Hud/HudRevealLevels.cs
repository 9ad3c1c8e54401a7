namespace Game.Shell;

/// <summary>
/// The index of the stage from which each entry of the head-up display shows; null for never. A tutorial may move a level, for
/// this run of the game or for good.
/// </summary>
public sealed class HudRevealLevels
{
    public const string HudRevealLevels_Target_Agents = "agents";
    public const string HudRevealLevels_Target_Generators = "generators";
    public const string HudRevealLevels_Target_Shop = "shop";
    public const string HudRevealLevels_Target_Missions = "missions";
    public const string HudRevealLevels_Target_Ad_Watch = "adwatch";
    public const string HudRevealLevels_Target_TapJoy = "tapjoy";
    public const string HudRevealLevels_Preference_Key_Prefix = "override_hud_reveal_level_";

    private const int NotSaved = -1;

    // The offer wall is not among them: the shop reads its level from an instance of its own, and the two must agree.
    private static readonly string[] RestoredKeys =
    [
        HudRevealLevels_Target_Agents, HudRevealLevels_Target_Generators, HudRevealLevels_Target_Missions,
        HudRevealLevels_Target_Shop, HudRevealLevels_Target_Ad_Watch,
    ];

    private readonly Dictionary<string, int?> _levels = new()
    {
        [HudRevealLevels_Target_Agents] = 3,
        [HudRevealLevels_Target_Generators] = 3,
        [HudRevealLevels_Target_Shop] = 1,
        [HudRevealLevels_Target_Missions] = null,
        [HudRevealLevels_Target_Ad_Watch] = 3,
        [HudRevealLevels_Target_TapJoy] = 5,
    };

    public int? agents => _levels[HudRevealLevels_Target_Agents];

    public int? generators => _levels[HudRevealLevels_Target_Generators];

    public int? shop => _levels[HudRevealLevels_Target_Shop];

    public int? missions => _levels[HudRevealLevels_Target_Missions];

    public int? adwatch => _levels[HudRevealLevels_Target_Ad_Watch];

    public int? tapjoy => _levels[HudRevealLevels_Target_TapJoy];

    public static void SaveRevealStage(string key, int? level)
    {
        if (level is { } index and not NotSaved)
            Runtime.Preferences.SetInt(HudRevealLevels_Preference_Key_Prefix + key, index);
    }

    public static void ClearPreferences()
    {
        foreach (var key in RestoredKeys)
            Runtime.Preferences.Delete(HudRevealLevels_Preference_Key_Prefix + key);
    }

    /// <summary>Moves a level up or down. A missing or negative value is ignored.</summary>
    public void SetOverride(string key, int? value, bool permanent)
    {
        if (Accept(key, value, permanent))
            _levels[key] = value;
    }

    /// <summary>Does as <see cref="SetOverride"/>, but only ever lowers the level, and not from never.</summary>
    public void SetToLowest(string key, int? value, bool permanent)
    {
        if (Accept(key, value, permanent) && value < _levels[key])
            _levels[key] = value;
    }

    /// <summary>What was saved can bring an entry forward, but never holds one back.</summary>
    public void UpdateFromPreferences()
    {
        foreach (var key in RestoredKeys)
        {
            var saved = Runtime.Preferences.GetInt(HudRevealLevels_Preference_Key_Prefix + key, NotSaved);
            SetToLowest(key, saved, permanent: false);
        }
    }

    private bool Accept(string key, int? value, bool permanent)
    {
        if (value is null or < 0)
            return false;
        if (permanent)
            SaveRevealStage(key, value);
        if (_levels.ContainsKey(key))
            return true;

        Log.Warning($"Unknown hud reveal: {key}");
        return false;
    }
}
