namespace Game.Tutorial;

/// <summary>
/// Switches the arrow on that points at the next useful action. It stays on for one stage, also across restarts.
/// </summary>
public static class AutoHighlighting
{
    public const string StageKey = "ahstage";

    public static void EnableForStage(int stageIndex)
    {
        Runtime.Preferences.SetInt(StageKey, stageIndex);
        Runtime.Preferences.Save();
        Start();
    }

    /// <summary>Starts the arrow if it was switched on for this stage, and forgets it otherwise.</summary>
    public static void TryResume(int stageIndex)
    {
        if (Runtime.Preferences.GetInt(StageKey, -1) == stageIndex)
            Start();
        else
            Clear();
    }

    public static void Clear() => Runtime.Preferences.Delete(StageKey);

    /// <summary>Starts a runner in the place of any that there is.</summary>
    public static void Start()
    {
        ServiceManager.Find<AutoHighlightRunner>()?.Owner.DestroyNow();
        new SceneObject("Autohighlight").Add<AutoHighlightRunner>().Run();
    }
}
