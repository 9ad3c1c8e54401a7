using Game.Idle;

namespace Game.Live;

/// <summary>
/// Notes in the preferences how far the story of a stage has been told: up to which completed goal, or threshold of an event.
/// The backend knows how far the player is, so a scene in between was cut short when the game ended, or never began.
/// </summary>
internal static class StoryProgress
{
    /// <summary>
    /// The number of goals or thresholds that have been told of. Where nothing is noted, these are the ones reached already:
    /// nobody is shown a scene that they may have seen long ago.
    /// </summary>
    public static int Resume(Content content, int reached)
    {
        if (!Runtime.Preferences.Has(KeyOf(content, content.stagesCompleted)))
            Save(content, reached);

        return Runtime.Preferences.GetInt(KeyOf(content, content.stagesCompleted));
    }

    /// <summary>Also ends the story of the stage before.</summary>
    public static void Save(Content content, int told)
    {
        Runtime.Preferences.SetInt(KeyOf(content, content.stagesCompleted), told);
        Runtime.Preferences.Delete(KeyOf(content, content.stagesCompleted - 1));
    }

    /// <summary>Whether the player has completed the stage before this one, but has not been told its end.</summary>
    public static bool HasMissedStageEnd(Content content) =>
        Runtime.Preferences.Has(KeyOf(content, content.stagesCompleted - 1));

    /// <summary>The id of an operation belongs to one player, and to one edition of an event.</summary>
    private static string KeyOf(Content content, int stagesCompleted) =>
        FormattableString.Invariant($"story_told_{content.id}_{stagesCompleted}");
}
