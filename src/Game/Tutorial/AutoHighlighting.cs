namespace Game.Tutorial;

/// <summary>Stand-in: points a new player at the next thing to do. It points at nothing.</summary>
public static class AutoHighlighting
{
    public static void TryResume(int stageIndex) { }
}
