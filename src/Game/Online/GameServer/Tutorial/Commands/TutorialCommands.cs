namespace Game.Online.GameServer.Tutorial;

/// <summary>What concerns all commands.</summary>
public static class TutorialCommands
{
    /// <summary>Empties the queue and takes the mask away.</summary>
    public static void PrepareSkip()
    {
        TutorialManager.Current.PrepareSkip();
        Game.Tutorial.TutorialMaskPanel.IfLoaded?.Close();
    }
}
